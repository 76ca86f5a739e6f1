import { Guides } from '../../config/guides';
import { WarType } from '../../config/wars';
import { EffectUtil } from '../../core/anim/EffectUtil';
import { MovieClip } from '../../core/anim/MovieClip';
import { SCENE_ID_WAR } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { SoundManager } from '../../core/sound/SoundManager';
import { SceneManager } from '../../core/ui/SceneManager';
import { assign } from '../../engine/assign';
import { clock } from '../../engine/clock';
import type { Component } from '../../engine/component';
import type { Image } from '../../engine/image';
import { group, image } from '../../engine/kit';
import { resources } from '../../engine/resources';
import { skin, skinned, View } from '../../engine/skin';
import { stopTweens, tween } from '../../engine/tween';
import { GuideData } from '../../mainscene/tutorial/GuideData';
import { Fighters } from '../records';
import { BOSS, NEAR } from '../rules';
import { SkillDefinition } from '../tables';
import { WarData } from '../WarData';
import { WarExitEvent } from '../WarEvents';
import type { FighterVo, HurtVo, MarkVo } from '../WarReportVo';
import { settle, throwBack } from './impact';
import { Lights } from './Lights';
import { Marks } from './Marks';

/** Scale of the drawn figure. */
const SCALE = 0.8;
/** Length of a full bar. */
const BAR_LENGTH = 50;
/** Milliseconds that a hit from afar needs to its target. */
const FLIGHT_TIME = 320;
/** Animations that repeat. Each fighter starts at another point of them, so that no two move in step. */
const LOOPS = ['daiji', 'paobu'];
const PHASE_SHIFT = 0.382;
/** Milliseconds that a fighter's own strike lasts. A hit during that time doesn't make the fighter flinch. */
const STRIKE_TIME = 450;
/** Pixels that a blow throws its victim back. */
const THROW_DISTANCE = 30;
/** Two fights of the tutorial end as soon as a hero has less than this part of his health. */
const HURT_SHARE = 0.8;

const back = { source: '3_json.bar', x: -28, width: 56 };

const WarUnitSkin = skin(
  'WarUnitSkin',
  {},
  group(
    'group',
    {},
    group(
      'hpGroop',
      {},
      image({ ...back, y: -16, height: 12 }),
      image('hp', { source: '3_json.3_14', x: -25, y: -13, width: BAR_LENGTH, height: 6 }),
      image({ ...back, y: -7, height: 8 }),
      image('energy', { source: '3_json.fury', x: -25, y: -5, width: BAR_LENGTH, height: 4 }),
    ),
    image('country', { x: -52, y: -20, width: 24, height: 24 }),
  ),
);

/** A fighter on the field: the figure, its bars, its marks and lights. */
export class WarUnit extends skinned(View, WarUnitSkin) {
  vo?: FighterVo;
  /** Name of the present figure. */
  modeString = '';
  /** The fighter's own place, and whether the fighter still has to run there. */
  initx = 0;
  inity = 0;
  ismove = false;
  private mc?: MovieClip;
  private marks!: Marks;
  private lights = new Lights(this, SCALE);
  private maxFury = 0;
  /** The clock's time at which the present strike or cast ends. */
  private busyUntil = 0;
  /** How many hits the fighter has got, and the number of the last one that has set the health. */
  private hits = 0;
  private struck = 0;

  constructor() {
    super();
    this.touchEnabled = this.touchChildren = false;
  }

  protected override childrenCreated(): void {
    this.marks = new Marks(this, this.hpGroop);
  }

  get facesLeft(): boolean {
    return (this.mc?.scaleX ?? 1) < 0;
  }

  setData(vo?: FighterVo): void {
    this.vo = vo;
    if (!vo) return;
    const { country, pic, pic_size, camp, skill_hero, curFury = 0 } = vo;
    const isReal = WarData.instance.warType !== WarType.TYPE0;
    this.country.visible = country > 0;
    if (country > 0) this.country.source = `ui_json.ui_guo${country}`;
    if (this.modeString !== pic) {
      this.mc?.destroy();
      this.mc = new MovieClip(pic);
      this.modeString = pic;
    }
    this.addChildAt(this.mc!, 0);
    this.mc!.scale.set(camp === 0 ? SCALE : -SCALE, SCALE);
    this.mc!.scowl(isReal && camp === 1);
    this.reset();
    this.hits = this.struck = 0;
    this.play('daiji');
    this.hpGroop.visible = isReal;
    this.hp.source = camp === 0 ? '3_json.3_14' : '3_json.3_11';
    this.setHp(false);
    this.maxFury = skill_hero ? SkillDefinition.instance.getVo(skill_hero).skill_fury : 0;
    this.group.y = -pic_size;
    this.setFury(curFury, false);
    this.checkBoss();
    this.marks.clear();
    if (isReal) this.lights.show(vo, this.isBoss);
    else this.lights.clear();
  }

  /** Whether the fighter leads the player's foes. */
  private get isBoss(): boolean {
    const { camp, type, monster_job } = this.vo!;
    return !WarData.instance.isPvp && camp === 1 && type === Fighters.monster && monster_job >= BOSS;
  }

  /** Whether the fighter strikes or casts right now. */
  get isBusy(): boolean {
    return clock.now <= this.busyUntil;
  }

  /** With `times` -1 the animation repeats as often as it says itself. "stop" freezes the figure. */
  play(animation: string, times = -1): void {
    const { mc, vo } = this;
    if (!mc || !vo) return;
    if (animation === 'stop') {
      mc.stop();
      return;
    }
    if (SceneManager.instance.sceneVisible) this.sound(animation);
    mc.gotoAndPlay(animation, LOOPS.includes(animation) ? (PHASE_SHIFT * vo.fid) % 1 : 0, times);
    if (animation === 'gongji' || animation === 'shifa') this.busyUntil = clock.now + STRIKE_TIME;
  }

  private sound(animation: string): void {
    const { modeString, vo } = this;
    if (animation === 'siwang') SoundManager.instance.play('die_mp3');
    if (animation !== 'gongji') return;
    const ownSound = `atk_${modeString}_mp3`;
    const usual = vo!.act_range === NEAR ? 'atk__daobing_mp3' : 'atk_fashubing_mp3';
    SoundManager.instance.play(resources.knows(ownSound) ? ownSound : usual);
  }

  /** The field removes the fighter at once, and a ghost rises in the same place. */
  private fall(): void {
    const { x, y, parent, vo } = this;
    this.play('siwang');
    if (WarData.instance.warType !== WarType.TYPE0)
      EffectUtil.showEft('die', x, y, { parent: parent as Component, scaleX: vo!.camp === 0 ? 1 : -1 });
    WarData.instance.deadUnit = vo!.fid;
  }

  face(right: boolean): void {
    if (!this.mc) return;
    this.mc.scaleX = right ? SCALE : -SCALE;
    this.marks.face(right);
  }

  setHp(animated = true): void {
    const { curHp, maxHp } = this.vo!;
    fill(this.hp, curHp / maxHp, animated);
  }

  setFury(fury = 0, animated = true): void {
    // Fighters without a great skill gather no fury.
    fill(this.energy, this.maxFury ? fury / this.maxFury : 0, animated);
    if (this.hpGroop.visible && 2 * fury >= this.maxFury) this.prepare();
  }

  /** Loads the pictures of the great skill, which comes soon. */
  private prepare(): void {
    const { skill_hero, pic, camp } = this.vo!;
    const skill = SkillDefinition.instance.find(skill_hero);
    if (!skill?.txt_pic) return;
    void resources.load([`${skill.txt_pic}${camp === 0 ? '' : '_2'}_png`, `${pic}_3_png`]);
    for (const clip of [skill.start_eff, skill.hit_eff]) if (clip) void MovieClip.expect(clip);
  }

  /** Updates the boss's state, if this fighter is the boss. */
  checkBoss(): void {
    const data = WarData.instance;
    if (data.bossVo?.fid !== this.vo!.fid) return;
    data.bossVo = this.vo;
    data.bossHpChange++;
  }

  /** Takes a hit from afar, or one of a mark. It lands after a while, and later hits may land before it. */
  skillHurt(hit: HurtVo): void {
    const { vo } = this;
    const order = ++this.hits;
    clock.after(FLIGHT_TIME, () => {
      // The figure may show another fighter now.
      if (this.parent && this.vo === vo) this.takeHit(hit, order);
    });
  }

  /** Shows a hit that lands, and lets it change the health. */
  takeHit(hit: HurtVo, order = ++this.hits): void {
    const { x, y, vo } = this;
    assign(hit, { x, y, camp: vo!.camp });
    WarData.instance.warHurt = hit;
    if (!hit.isEnergy) this.changeHp(hit, order);
  }

  /** Changes the health by a hit. Fallen fighters take no more hits. */
  private changeHp(hit: HurtVo, order: number): void {
    const vo = this.vo!;
    if (vo.curHp <= 0) return;
    const data = WarData.instance;
    data.pvpChangeValue = Math.min(Math.max(hit.hurt, -vo.curHp), vo.maxHp - vo.curHp);
    data.pvpChangeCamp = vo.camp;
    data.pvpHpChange++;
    // Of hits that have overtaken each other, the last one has the right health.
    if (order > this.struck) {
      this.struck = order;
      vo.curHp = Math.min(hit.curHp, vo.maxHp);
    }
    this.setHp();
    this.checkBoss();
    if (vo.curHp <= 0) this.fall();
    else if (hit.hurt < 0) this.flinch(hit);
    if (vo.type === Fighters.hero && vo.curHp < HURT_SHARE * vo.maxHp) this.checkLesson();
  }

  /** Leaves the fight if the next group of the tutorial shows what helps a hero who is hurt. */
  private checkLesson(): void {
    const guide = GuideData.instance;
    const isDue = guide.isDungeonId2
      ? guide.isGuide(Guides.firstDraw)
      : guide.isDungeonId6 && guide.isGuide(Guides.equipment);
    if (!isDue) return;
    WarData.instance.pause = true;
    MvcEventDispatcher.dispatch(SCENE_ID_WAR, new WarExitEvent());
  }

  private flinch({ hit_eff }: HurtVo): void {
    if (!this.isBusy) this.play('shouji', 1);
    // Fire and poison throw nobody back.
    if (hit_eff) throwBack(this.mc!, this.facesLeft ? THROW_DISTANCE : -THROW_DISTANCE);
  }

  addBuff(vo: MarkVo): void {
    if (this.hpGroop.visible) this.marks.add(vo, this.facesLeft);
  }

  /** Takes the passed time from the fighter's marks. Called five times a second. */
  updateBuff(): void {
    this.marks.age();
  }

  /** Removes the marks that a hit dispels. */
  dispel(hit: HurtVo): void {
    this.marks.dispel(hit);
  }

  /** Plays a light on a fighter who appears. */
  showWarUnitEff(res = 'fuhuo'): void {
    EffectUtil.showEftMulti(res, 0, 0, { parent: this });
  }

  reset(): void {
    for (const moved of [this, this.pivot, this.hp, this.energy]) stopTweens(moved);
    if (this.mc) settle(this.mc);
    this.pivot.set(0);
  }

  override destroy(): void {
    if (this.destroyed) return;
    this.reset();
    this.marks.clear();
    this.lights.destroy();
    super.destroy({ children: true });
  }
}

function fill(bar: Image, share: number, animated: boolean): void {
  const width = BAR_LENGTH * Math.min(1, Math.max(0, share || 0));
  stopTweens(bar);
  if (animated) tween<Image>(bar).to({ width }, 100);
  else bar.width = width;
}
