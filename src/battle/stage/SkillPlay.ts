import { assign } from '../../engine/assign';
import { clock } from '../../engine/clock';
import { Image } from '../../engine/image';
import { setProps } from '../../engine/skin';
import { OWN } from '../../growth/beasts/rules';
import { ShengShSkillDefinition, ShengShSkillVo } from '../../growth/beasts/tables';
import { WarMainSkillName } from '../hud/WarMainSkillName';
import { FAR, NEAR, Reaches } from '../rules';
import { BLOW, GREAT } from '../SkillVo';
import { SkillDefinition } from '../tables';
import { type SkillShow, WarData } from '../WarData';
import type { HurtVo, SkillReleaseVo } from '../WarReportVo';
import { getX, getY } from './grid';
import { lunge } from './impact';
import { MapBgPanel } from './MapBgPanel';
import type { WarUnit } from './WarUnit';
import type { WarUnitLayer } from './WarUnitLayer';

/** Reaches whose effect has a place of its own, whatever the targets are. */
const placed = ['106', '111', '112', '109', '110'];
/** Further copies of a great skill's effect stand beside its caster. */
const besides = [
  [-80, -120],
  [-160, 120],
];
/** Pixels above the floor at which the pictures of marks fly. */
const MARK_HEIGHT = 52;
/** Milliseconds after the lord's cast at which the ground shakes, the next cast can follow, and the field moves again. */
const SHAKE_DELAY = 1000;
const CAST_TIME = 2400;
const FREEZE_TIME = 2500;

/** Plays the releases of a fight: their effects, and the hits on their targets. */
export class SkillPlay {
  private fitMask = setProps(new Image(), { source: 'ui_json.uibg', y: -100, width: 640, height: 1336, alpha: 0.6 });
  private timers: number[] = [];

  constructor(private layer: WarUnitLayer) {}

  playSkill(release: SkillReleaseVo): void {
    const caster = this.unit(release.fid);
    if (!release.skillId) return;
    if (release.isLord) this.playLord(release);
    else if (caster) this.playHero(caster, release);
  }

  private playLord(release: SkillReleaseVo): void {
    const data = WarData.instance;
    const { skillId, camp } = release;
    if (camp === 0) {
      data.mainSkillId = skillId;
      data.mainSkillIdChange++;
    }
    const row = ShengShSkillDefinition.instance.getVo1(skillId, OWN) ?? new ShengShSkillVo();
    const skill = shown(row, { camp });
    data.skillVo = skill;
    data.skillCamp = camp;
    data.stopChange++;
    data.isFitting = true;
    this.playSkillHurt(undefined, skill, release);
    WarMainSkillName.instance.show(skill);
    if (!skill.isActType(Reaches.allFriends)) this.after(SHAKE_DELAY, () => MapBgPanel.instance.shark());
    this.after(CAST_TIME, () => {
      data.isFitting = false;
    });
  }

  private playHero(caster: WarUnit, release: SkillReleaseVo): void {
    const data = WarData.instance;
    const { camp, pic: rolePic, act_range } = caster.vo!;
    const skill = shown(SkillDefinition.instance.getVo(release.skillId), { camp, rolePic });
    data.skillVo = skill;
    data.skillCamp = camp;
    caster.play(skill.type === BLOW ? 'gongji' : 'shifa');
    caster.setFury(release.curFury);
    if (skill.type === GREAT) this.announce(caster, skill, release);
    const targets = release.skillResults.map(({ fid }) => this.unit(fid));
    if (skill.type <= GREAT) face(caster, targets);
    const [first] = targets;
    if (skill.type === BLOW && act_range === NEAR && first)
      lunge(caster, { x: first.x - caster.x, y: first.y - caster.y });
    this.playSkillHurt(caster, skill, release);
  }

  /** A great skill has a title, a light around its caster, and may have an effect that starts there. */
  private announce(caster: WarUnit, skill: SkillShow, { skillResults }: SkillReleaseVo): void {
    const data = WarData.instance;
    const { x, y } = caster;
    data.eftVo = { pic: skill.start_eff || 'hetichu', camp: skill.camp, x, y };
    data.eftChange++;
    data.skillNameChange++;
    if (!isOnce(skill, skillResults)) return;
    this.draw(skill, { x, y });
    for (let k = 0; k < skill.effectNumber - 1; k++) {
      const [aside, down] = besides[k] ?? [0, 0];
      this.draw(skill, { x: x + aside, y: y + down });
    }
  }

  private playSkillHurt(caster: WarUnit | undefined, skill: SkillShow, release: SkillReleaseVo): void {
    const { skillResults: hits, buffEffects, fid, isLord, camp } = release;
    const once = isOnce(skill, hits);
    this.aim(skill, caster, this.unit(hits[0]?.fid), once);
    for (const hit of hits) {
      const target = this.unit(hit.fid);
      if (!target) continue;
      if (hit.curFury !== undefined) target.setFury(hit.curFury);
      hit.hit_eff = skill.hit_eff || 'shouji';
      hit.isMainSkill = isLord;
      const flies = !once && this.drawAt(target, hit, caster, skill);
      if (once && isLord) this.draw(skill);
      this.layer.statisticsHurt(fid, hit.hurt, isLord && camp === 0);
      target.dispel(hit);
      if (flies) target.skillHurt(hit);
      else target.takeHit(hit);
    }
    for (const mark of buffEffects) this.unit(mark.fid)?.addBuff(mark);
  }

  /**
   * Places the effect at the caster, or at the first target if the skill aims at foes. `placeOwn` has the exceptions.
   */
  private aim(skill: SkillShow, caster: WarUnit | undefined, first: WarUnit | undefined, once: boolean): void {
    if (caster) assign(skill, placeOf(caster));
    if (skill.type !== BLOW && skill.isToEnergy() && first) assign(skill, placeOf(first));
    if (skill.pic && !once) this.placeOwn(caster, first, skill);
  }

  /** Places effects that are drawn for several targets, but not where these stand. */
  private placeOwn(caster: WarUnit | undefined, first: WarUnit | undefined, skill: SkillShow): void {
    const [ahead, behind] = skill.camp === 0 ? [2.5, 0.5] : [0.5, 2.5];
    if (skill.isActType(Reaches.allFoes)) {
      assign(skill, { x: getX(ahead), y: getY(3) });
      if (caster && first) skill.camp = caster.x < first.x ? 0 : 1;
      if (skill.type === 3) MapBgPanel.instance.shark();
    } else if (skill.isActType(Reaches.allFriends)) this.draw(skill, { x: getX(behind), y: getY(3) });
    else if (caster && (skill.isActType('111') || skill.isActType('112'))) this.draw(skill, placeOf(caster));
  }

  /** Plays the effect for one target. Returns whether it flies there. */
  private drawAt(target: WarUnit, hit: HurtVo, caster: WarUnit | undefined, skill: SkillShow): boolean {
    const hasMark = this.drawMark(skill, hit, target);
    const isOwn = !!skill.pic && !skill.buff_pic && !isPlaced(skill);
    const flies = isOwn && caster?.vo?.act_range === FAR && caster.vo.camp !== target.vo!.camp;
    if (flies) this.draw(skill, skill.type === BLOW ? { tox: target.x, toy: target.y } : {});
    else {
      if (isOwn) assign(skill, placeOf(target));
      if (!hasMark) this.draw(skill);
    }
    return flies;
  }

  /** Plays `buff_pic` on a target, if the target is on the side that the skill aims at. That of a blow flies there. */
  private drawMark(skill: SkillShow, { releaseFid }: HurtVo, target: WarUnit): boolean {
    const from = this.unit(releaseFid);
    if (!skill.buff_pic || !from || skill.isToEnergy() !== (from.vo!.camp !== target.vo!.camp)) return false;
    const mark = { ...skill, pic: skill.buff_pic, camp: from.vo!.camp } as SkillShow;
    if (skill.type === BLOW)
      this.draw(mark, { x: from.x, y: from.y - MARK_HEIGHT, tox: target.x, toy: target.y - MARK_HEIGHT });
    else this.draw(mark, placeOf(target));
    return true;
  }

  /** Stops all fighters. Only those whom the beast strikes or helps stay visible. */
  freeze(): void {
    const { skillVo, skillCamp } = WarData.instance;
    const seen = skillVo?.isActType(Reaches.allFoes) ? 1 - skillCamp : skillCamp;
    for (const unit of this.layer.unitList.values()) {
      unit.play('stop');
      unit.visible = unit.vo!.camp === seen;
    }
    this.layer.addChildAt(this.fitMask, 0);
    this.after(FREEZE_TIME, () => this.thaw());
  }

  private thaw(): void {
    this.fitMask.removeFromParent();
    for (const unit of this.layer.unitList.values()) unit.visible = true;
  }

  reset(): void {
    for (const timer of this.timers.splice(0)) clock.cancel(timer);
    this.thaw();
    WarData.instance.isFitting = false;
  }

  private unit(fid: number | undefined): WarUnit | undefined {
    return this.layer.unitList.get(fid!);
  }

  private draw(skill: SkillShow, place: Partial<SkillShow> = {}): void {
    const data = WarData.instance;
    data.skillVo = Object.assign(skill, { tox: 0, toy: 0 }, place);
    if (skill.pic) data.skillChange++;
  }

  private after(ms: number, run: () => void): void {
    this.timers.push(clock.after(ms, run));
  }
}

const shown = (row: object, more: Partial<SkillShow> = {}): SkillShow =>
  Object.assign(Object.create(Object.getPrototypeOf(row)), row, { x: 0, y: 0, tox: 0, toy: 0 }, more);

/** Whether the effect plays once for all targets, and not on each of them. */
const isOnce = ({ pic, effectNumber }: SkillShow, hits: HurtVo[]): boolean =>
  !!pic && (!hits.length || effectNumber !== hits.length);
const isPlaced = (skill: SkillShow): boolean => placed.some((code) => skill.isActType(code));
const placeOf = ({ x, y }: WarUnit) => ({ x, y });

/** Turns a fighter to the targets, if all of them are behind his back. */
function face(caster: WarUnit, targets: (WarUnit | undefined)[]): void {
  const isBehind = (target?: WarUnit) => !!target && target.x !== caster.x && target.x < caster.x !== caster.facesLeft;
  if (targets.length && targets.every(isBehind)) caster.face(caster.facesLeft);
}
