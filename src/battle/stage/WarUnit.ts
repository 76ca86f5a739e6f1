import type { PointData } from 'pixi.js';
import { WarType } from '../../config/wars';
import { EffectUtil } from '../../core/anim/EffectUtil';
import { MovieClip } from '../../core/anim/MovieClip';
import { SoundManager } from '../../core/sound/SoundManager';
import { SceneManager } from '../../core/ui/SceneManager';
import { assign } from '../../engine/assign';
import type { Box } from '../../engine/box';
import { clock } from '../../engine/clock';
import type { Component } from '../../engine/component';
import type { Image } from '../../engine/image';
import { group, image } from '../../engine/kit';
import { resources } from '../../engine/resources';
import { skin, skinned, View } from '../../engine/skin';
import { stopTweens, tween } from '../../engine/tween';
import { Hits } from '../records';
import { SkillDefinition } from '../tables';
import { WarData } from '../WarData';
import type { FighterVo, HurtVo, MarkVo } from '../WarReportVo';
import { Attack } from './Attack';
import { flingOff, HELD_TIME, settle, throwBack } from './impact';
import { Lights } from './Lights';
import { collapse, LEADER_FALL_TIME, leaderSize, leadsFoes } from './leader';
import { Marks } from './Marks';
import { type Shape, shapeOf } from './room';

/** Scale of the drawn figure. */
const FIGURE_SCALE = 0.8;
/** Length of a full bar. */
const BAR_LENGTH = 50;
/** Milliseconds from the start of a light until it strikes. */
export const STRIKE_DELAY = 150;
/** Scale of the light in which a fighter appears. */
const SHAFT = { scaleX: 0.74, scaleY: 0.62 };
/** Animations that repeat. Each fighter starts at another point of them, so that no two move in step. */
const LOOPS = ['daiji', 'paobu'];
const PHASE_SHIFT = 0.382;
/** Milliseconds that a fighter's own strike lasts. A hit during that time doesn't make the fighter flinch. */
const STRIKE_TIME = 450;
/** Milliseconds of a usual fall, and the pace of its animation. */
const FALL_TIME = 620;
const FALL_HASTE = 1.4;
/** Pixels that a blow throws its victim back. */
const THROW_DISTANCE = 30;
/** Pixels that a hard blow throws its victim back. */
const HARD_THROW = 42;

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
  /** The present figure, its name and its scale. */
  mc?: MovieClip;
  modeString = '';
  rate = FIGURE_SCALE;
  /** The fighter's own place, and whether the fighter still has to run there. */
  initx = 0;
  inity = 0;
  ismove = false;
  /** Whether the fighter is the boss of the player's foes. */
  leads = false;
  readonly attack = new Attack(this);
  private marks!: Marks;
  private lights = new Lights(this, FIGURE_SCALE);
  private maxFury = 0;
  /** The clock's time at which the present strike or cast ends. */
  private busyUntil = 0;
  /** The measured shape, until the fighter turns round or another one takes this unit. */
  private outline?: Shape;
  /** Number of the last hit that has set the health. */
  private struck = 0;

  constructor() {
    super();
    this.touchEnabled = this.touchChildren = false;
  }

  protected override childrenCreated(): void {
    this.marks = new Marks(this, this.hpGroop);
  }

  /** Where a light that begins now will strike the fighter, who may be running to a target. */
  get place(): PointData {
    const { x, y } = this.attack.wayIn(STRIKE_DELAY);
    return { x: this.x + x, y: this.y + y };
  }
  /** Half of the width that the fighter takes on the floor. */
  get girth(): number {
    return ((this.mc?.footing ?? 0) * this.rate) / 2;
  }
  /** Pixels from the feet up to the bars. */
  get tall(): number {
    return -this.group.y;
  }
  /** The area that the fighter covers, and the parts that other fighters should not hide. */
  get shape(): Shape {
    if (this.outline) return this.outline;
    const points: [x: number, y: number, isFace: boolean][] = [];
    this.mc?.trace((x, y, isFace) => points.push([x, y, isFace]));
    const bars: Box = [this.country.visible ? -52 : -28, -this.tall - 16, 28, -this.tall + 1];
    const shape = shapeOf(points, this.hpGroop.visible ? bars : undefined);
    // A figure that hasn't loaded yet has no points.
    if (points.length) this.outline = shape;
    return shape;
  }
  get facesLeft(): boolean {
    return (this.mc?.scaleX ?? 1) < 0;
  }

  /** `size` is the scale of fighters on this field. */
  setData(vo?: FighterVo, size = 1): void {
    this.vo = vo;
    this.outline = undefined;
    if (!vo) return;
    const { country, pic, pic_size, camp, skill_hero, curFury = 0 } = vo;
    const isReal = WarData.instance.warType !== WarType.TYPE0;
    // The sign stands beside the bars, and behind the main screen there are no bars.
    this.country.visible = isReal && country > 0;
    if (country > 0) this.country.source = `ui_json.ui_mark${country}`;
    if (this.modeString !== pic) {
      this.mc?.destroy();
      this.mc = new MovieClip(pic);
      this.modeString = pic;
    }
    this.addChildAt(this.mc!, 0);
    this.leads = isReal && leadsFoes(vo);
    const larger = this.leads ? leaderSize(vo) : size;
    this.rate = FIGURE_SCALE * larger;
    this.mc!.scale.set(camp === 0 ? this.rate : -this.rate, this.rate);
    this.mc!.visible = true;
    this.mc!.scowl(isReal && camp === 1);
    this.reset();
    this.struck = 0;
    this.play('daiji');
    this.group.visible = true;
    this.hpGroop.visible = isReal;
    this.hp.source = camp === 0 ? '3_json.3_14' : '3_json.3_11';
    this.setHp(false);
    this.maxFury = skill_hero ? SkillDefinition.instance.getVo(skill_hero).skill_fury : 0;
    this.group.y = -pic_size * larger;
    this.setFury(curFury, false);
    this.checkBoss();
    this.marks.clear();
    if (isReal) this.lights.show(vo, this.leads);
    else this.lights.clear();
  }

  standAt(x: number, y: number): void {
    assign(this, { initx: x, inity: y, zIndex: y });
    this.position.set(x, y);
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
    if (animation === 'siwang' && this.parent) this.fall();
  }

  private sound(animation: string): void {
    const { modeString, vo } = this;
    if (animation === 'siwang') SoundManager.instance.play('die_mp3');
    if (animation !== 'gongji') return;
    const ownSound = `atk_${modeString}_mp3`;
    const usual = vo!.act_range === 1 ? 'atk__daobing_mp3' : 'atk_fashubing_mp3';
    SoundManager.instance.play(resources.knows(ownSound) ? ownSound : usual);
  }

  /** Throws the fallen fighter back. The body lies there until the field removes it. */
  private fall(): void {
    const isOwn = this.vo!.camp === 0;
    // A fighter who has run to a target falls there.
    stopTweens(this.pivot);
    this.position.set(this.x - this.pivot.x, this.y - this.pivot.y);
    this.pivot.set(0);
    this.alpha = 1;
    this.group.visible = false;
    this.marks.clear();
    this.lights.clear();
    if (this.leads) {
      collapse(this, () => this.giveUpGhost(this.x, this.y, 1.5));
      return;
    }
    this.hold(FALL_TIME, FALL_HASTE);
    const { x, y } = this;
    flingOff(this, this.mc!, isOwn);
    if (WarData.instance.warType !== WarType.TYPE0) this.giveUpGhost(x, y);
  }

  private giveUpGhost(x: number, y: number, size = 1): void {
    const parent = this.parent as Component;
    EffectUtil.showEft('die', x, y, { parent, scaleX: this.facesLeft ? -size : size, scaleY: size });
  }

  /** Milliseconds that the fighter's fall takes. */
  get fallTime(): number {
    return this.leads ? LEADER_FALL_TIME : FALL_TIME;
  }

  /** Runs in from the left, and begins `far` pixels away from the fighter's place. */
  comeFrom(far: number, ms: number): void {
    EffectUtil.showEft('out', 0, 0, { parent: this });
    this.pivot.x = far;
    tween(this.pivot).to({ x: 0 }, ms);
  }

  face(right: boolean): void {
    if (!this.mc) return;
    this.mc.scaleX = right ? this.rate : -this.rate;
    this.outline = undefined;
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
    for (const key of [`${skill.txt_pic}${camp === 0 ? '' : '_2'}_png`, `${pic}_3_png`]) void resources.load(key);
    for (const clip of [skill.start_eff, skill.buff_pic, skill.hit_eff]) if (clip) void MovieClip.expect(clip);
  }

  /** Updates the boss's state, if this fighter is the boss. */
  checkBoss(): void {
    const data = WarData.instance;
    if (data.bossVo?.fid !== this.vo!.fid) return;
    data.bossVo = this.vo;
    data.bossHpChange++;
  }

  /** Changes the health by a hit. Fallen fighters take no more hits. */
  changeHp(hit: HurtVo, order: number): void {
    const { vo } = this;
    if (!vo || vo.curHp <= 0) return;
    const data = WarData.instance;
    data.pvpChangeValue = Math.min(Math.max(hit.hurt, -vo.curHp), vo.maxHp - vo.curHp);
    data.pvpChangeCamp = vo.camp;
    data.pvpHpChange++;
    // Hits can overtake each other. The one that began last has the right health.
    if (order > this.struck) {
      this.struck = order;
      vo.curHp = Math.min(hit.curHp, vo.maxHp);
    }
    this.setHp();
    this.checkBoss();
    if (vo.curHp <= 0) {
      this.play('siwang');
      data.deadUnit = vo.fid;
    } else if (hit.hurt < 0) this.flinch(hit);
  }

  private flinch({ type, hit_eff, isHeavy }: HurtVo): void {
    const isHard = isHeavy || type === Hits.critical;
    if (!this.isBusy) this.play('shouji', 1);
    if (isHard) this.hold();
    // Fire and poison throw nobody back.
    if (!hit_eff) return;
    const distance = isHard ? HARD_THROW : THROW_DISTANCE;
    throwBack(this.mc!, this.facesLeft ? distance : -distance, isHard ? HELD_TIME : 0);
  }

  /** Stops the fighter's animation for a moment, or slows it down to `pace`. */
  hold(ms = HELD_TIME, pace = 0): void {
    this.mc?.hold(ms, pace);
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

  /** Plays a light on a fighter who appears. It doesn't cover the neighbours' faces. */
  showWarUnitEff(res = 'fuhuo'): void {
    EffectUtil.showEftMulti(res, 0, 0, { parent: this, ...SHAFT });
  }

  reset(): void {
    for (const moved of [this, this.pivot, this.hp, this.energy]) stopTweens(moved);
    if (this.mc) {
      stopTweens(this.mc.scale);
      settle(this.mc);
    }
    this.pivot.set(0);
    this.alpha = 1;
    this.attack.reset();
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
