import { WarType } from '../../config/wars';
import { assign } from '../../engine/assign';
import { clock } from '../../engine/clock';
import { Image } from '../../engine/image';
import { setProps } from '../../engine/skin';
import { stopTweens, tween } from '../../engine/tween';
import { OWN } from '../../growth/beasts/rules';
import { ShengShSkillDefinition, ShengShSkillVo } from '../../growth/beasts/tables';
import { WarMainSkillName } from '../hud/WarMainSkillName';
import { Hits } from '../records';
import { FAR, NEAR, Reaches } from '../rules';
import { BLOW, GREAT } from '../SkillVo';
import { SkillDefinition } from '../tables';
import { type SkillShow, WarData } from '../WarData';
import type { HurtVo, SkillReleaseVo } from '../WarReportVo';
import { WIND_UP } from './Attack';
import { type Charge, charges, HEAVY_DELAY, plainCharge } from './charges';
import { ARRIVAL_TIME, flights } from './flights';
import { getX, getY } from './grid';
import { MapBgPanel } from './MapBgPanel';
import { STRIKE_DELAY, type WarUnit } from './WarUnit';
import type { WarUnitLayer } from './WarUnitLayer';

/** Reaches whose effect has a place of its own, whatever the targets are. */
const placed = ['106', '111', '112', '109', '110'];
/** How much larger the flying lights of great skills are than others. */
const GREAT_SKILL_SCALE = 1.4;
/** How much smaller the lights of great heroes' plain blows are. */
const GREAT_HERO_SCALE = 0.75;
/** With at least this many targets each light is smaller, so that players still see whom it hits. */
const MANY_TARGETS = 3;
/** Scale of each light if there are so many targets. */
const SCALE_AMONG_MANY = 0.7;
/** Names of the lights of great skills begin with this. */
const GREAT_LIGHTS = 'jn_';
/** Further copies of a great skill's effect stand beside its caster. */
const besides = [
  [-80, -120],
  [-160, 120],
];
/** Milliseconds until the light on a target begins: after a flight, and after the announcement of a great skill. */
const FLIGHT_TIME = 170;
const POWER_DELAY = 480;
/** Milliseconds from one target of a skill to the next. */
const TARGET_DELAY = 40;
/** Milliseconds for which the arm stays up before a blow at close range. */
const RAISED_TIME = 70;
/** Pixels of floor between a fighter and the target of a blow at close range. */
const STRIKING_DISTANCE = 32;
/** Milliseconds after the lord's cast at which the beast strikes, its hits land, and the field moves again. */
const BEAST_DELAY = 1000;
const STRIKE_TIME = 1200;
const FREEZE_TIME = 2500;
/** Milliseconds in which the field grows light again and the hidden fighters return. */
const DAWN_TIME = 600;
/** Alpha of the shade while a beast strikes. */
const DARK_ALPHA = 0.6;
const CAST_TIME = 2400;
/**
 * If a heavy blow takes this part of the target's health, the other fighters are dimmed, as for a critical blow. Plain
 * blows don't do that, because they are so frequent that the field would flicker.
 */
const GREAT_SHARE = 0.3;

/** Plays the releases of a fight: their effects, and the hits on their targets. */
export class SkillPlay {
  private fitMask = setProps(new Image(), { source: 'ui_json.uibg', y: -100, width: 640, height: 1336 });
  private timers: number[] = [];
  private strikes = 0;

  constructor(private layer: WarUnitLayer) {}

  /** Whether any effect or hit is still to come. */
  get isPlaying(): boolean {
    return this.timers.length > 0;
  }

  playSkill(release: SkillReleaseVo, haste = 1): void {
    if (!release.skillId) return;
    if (release.isLord) this.playLord(release);
    else {
      this.after(release.delay * haste, () => this.windUp(release));
    }
  }

  /** Lets a fighter who strikes at close range lean back first. All others release their skill at once. */
  private windUp(release: SkillReleaseVo): void {
    const caster = this.unit(release.fid);
    const [first] = release.skillResults;
    const { type, move } = SkillDefinition.instance.getVo(release.skillId);
    if (!caster || !first || type !== BLOW || caster.vo!.act_range !== 1) {
      this.release(release);
      return;
    }
    const charge = charges[move];
    if (charge) {
      this.charge(caster, first.fid, charge);
      this.after(HEAVY_DELAY - STRIKE_DELAY, () => this.release(release, true));
      return;
    }
    // The fighter strikes at the time at which an arrow would arrive, so that all blows have an even rhythm.
    this.after(FLIGHT_TIME - WIND_UP, () => {
      if (this.unit(release.fid) !== caster) return;
      face(caster, [this.unit(first.fid)]);
      caster.attack.windUp();
    });
    this.after(FLIGHT_TIME, () => this.release(release, true));
  }

  /** A great hero runs to the target in a way of his own. His arm stays raised until he is there. */
  private charge(caster: WarUnit, fid: number, charge: Charge): void {
    const { vo } = caster;
    const wait = HEAVY_DELAY - charge.there;
    const then = (ms: number, act: () => void) =>
      this.after(ms, () => {
        if (caster.vo === vo && this.unit(vo!.fid) === caster) act();
      });
    face(caster, [this.unit(fid)]);
    caster.attack.windUp(charge, wait);
    then(WIND_UP, () => caster.hold(HEAVY_DELAY - STRIKE_DELAY));
    then(wait, () => runUp(caster, this.unit(fid), charge));
  }

  private release(release: SkillReleaseVo, isWoundUp = false): void {
    const caster = this.unit(release.fid);
    if (caster) this.playHero(caster, release, isWoundUp);
    // A fighter who has just fallen doesn't strike any more, but the hits still count.
    else this.playSkillHurt(undefined, shown(SkillDefinition.instance.getVo(release.skillId)), release);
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
    if (!skill.isActType(Reaches.allFriends)) this.after(BEAST_DELAY, () => MapBgPanel.instance.shark());
    this.after(CAST_TIME, () => {
      data.isFitting = false;
    });
  }

  private playHero(caster: WarUnit, release: SkillReleaseVo, isWoundUp: boolean): void {
    const data = WarData.instance;
    const { camp, pic: rolePic, pic_size: roleSize } = caster.vo!;
    const row = SkillDefinition.instance.getVo(release.skillId);
    const skill = shown(row, { camp, rolePic, roleSize, ...caster.place });
    data.skillVo = skill;
    data.skillCamp = camp;
    const isCharging = skill.move in charges && isWoundUp;
    if (!isWoundUp) caster.play(skill.type === BLOW ? 'gongji' : 'shifa');
    else if (!isCharging) caster.hold(RAISED_TIME);
    caster.setFury(release.curFury);
    if (skill.type === GREAT) this.announce(caster, skill, release);
    const targets = release.skillResults.map(({ fid }) => this.unit(fid));
    if (skill.type <= GREAT) face(caster, targets);
    if (skill.type === BLOW && caster.vo!.act_range === NEAR && !isCharging) runUp(caster, targets[0]);
    this.playSkillHurt(caster, skill, release);
  }

  /** A great skill has a title, a light around its caster, and may have an effect that starts there. */
  private announce(caster: WarUnit, skill: SkillShow, { skillResults }: SkillReleaseVo): void {
    const data = WarData.instance;
    const at = caster.place;
    data.eftVo = { pic: skill.start_eff || 'hetichu', camp: skill.camp, ...at };
    data.eftChange++;
    // The idle fight announces no skills, as they would lie over the player's windows.
    if (data.warType !== WarType.TYPE0) data.skillNameChange++;
    if (skill.isToEnergy()) this.after(POWER_DELAY + STRIKE_DELAY, () => this.layer.jolt());
    if (!isOnce(skill, skillResults)) return;
    this.draw(skill, at);
    for (let k = 0; k < skill.effectNumber - 1; k++) {
      const [x, y] = besides[k] ?? [0, 0];
      this.draw(skill, { x: at.x + x, y: at.y + y });
    }
  }

  private playSkillHurt(caster: WarUnit | undefined, skill: SkillShow, release: SkillReleaseVo): void {
    const { skillResults: hits, isLord, camp } = release;
    const wait = isLord ? STRIKE_TIME - STRIKE_DELAY : skill.type === GREAT ? POWER_DELAY : 0;
    const once = isOnce(skill, hits);
    const size = hits.length >= MANY_TARGETS ? SCALE_AMONG_MANY : 1;
    if (!once) skill.scale = size;
    this.aim(skill, caster, this.unit(hits[0]?.fid), once);
    for (const [k, hit] of hits.entries()) {
      const target = this.unit(hit.fid);
      if (!target) continue;
      if (hit.curFury !== undefined) target.setFury(hit.curFury);
      hit.hit_eff = skill.hit_eff || 'shouji';
      hit.company = hits.length;
      hit.isHeavy = !!skill.move || skill.type === GREAT;
      hit.size = size * (skill.type === BLOW && hit.hit_eff.startsWith(GREAT_LIGHTS) ? GREAT_HERO_SCALE : 1);
      const later = skill.type === GREAT && !isLord ? TARGET_DELAY * k : 0;
      const isFar = !once && this.drawAt(target, hit, caster, skill, later);
      if (once && isLord) this.draw(skill);
      this.layer.statisticsHurt(release.fid, hit.hurt, isLord && camp === 0);
      target.dispel(hit);
      this.strike(target, hit, isFar ? FLIGHT_TIME : wait + later);
    }
    if (release.buffEffects.length) {
      this.after(wait + STRIKE_DELAY, () => {
        for (const mark of release.buffEffects) this.unit(mark.fid)?.addBuff(mark);
      });
    }
  }

  /**
   * Places the effect at the caster, or at the first target if the skill aims at foes. `placeOwn` has the exceptions.
   */
  private aim(skill: SkillShow, caster: WarUnit | undefined, first: WarUnit | undefined, once: boolean): void {
    if (caster) assign(skill, caster.place);
    if (skill.type !== BLOW && skill.isToEnergy() && first) assign(skill, first.place);
    if (skill.pic && !once) this.placeOwn(caster, first, skill);
  }

  /** Plays the effect for one target. Returns whether it flies there. */
  private drawAt(target: WarUnit, hit: HurtVo, caster: WarUnit | undefined, skill: SkillShow, later: number): boolean {
    const hasMark = this.drawMark(skill, hit, target, later);
    const isOwn = !!skill.pic && !skill.buff_pic && !isPlaced(skill);
    const isFar = isOwn && caster?.vo?.act_range === FAR && caster.vo.camp !== target.vo?.camp;
    if (isFar) this.draw(skill, skill.type === BLOW ? { ...heartOf(caster!), ...aimAt(target) } : {});
    else {
      if (isOwn) assign(skill, target.place);
      if (!hasMark) this.draw(skill);
    }
    return isFar;
  }

  /** Places effects that are drawn for several targets, but not where these stand. */
  private placeOwn(caster: WarUnit | undefined, first: WarUnit | undefined, skill: SkillShow): void {
    const [ahead, behind] = skill.camp === 0 ? [2.5, 0.5] : [0.5, 2.5];
    if (skill.isActType(Reaches.allFoes)) {
      assign(skill, { x: getX(ahead), y: getY(3) });
      if (caster && first) skill.camp = caster.x < first.x ? 0 : 1;
      if (skill.type === 3) MapBgPanel.instance.shark();
    } else if (skill.isActType(Reaches.allFriends)) this.draw(skill, { x: getX(behind), y: getY(3) });
    else if (caster && (skill.isActType('111') || skill.isActType('112'))) this.draw(skill, caster.place);
  }

  /**
   * Plays `buff_pic` on a target, if the target is on the side that the skill aims at. If it can fly, it starts early,
   * to arrive when the light strikes.
   */
  private drawMark(skill: SkillShow, { releaseFid }: HurtVo, target: WarUnit, later: number): boolean {
    const from = this.unit(releaseFid);
    if (!skill.buff_pic || !from || skill.isToEnergy() !== (from.vo!.camp !== target.vo!.camp)) return false;
    const mark = { ...skill, pic: skill.buff_pic, camp: from.vo!.camp } as SkillShow;
    const send = () => this.draw(mark, { ...heartOf(from), ...aimAt(target) });
    if (skill.type === BLOW) send();
    else if (skill.move in flights) {
      mark.scale *= GREAT_SKILL_SCALE;
      this.after(POWER_DELAY + STRIKE_DELAY - ARRIVAL_TIME + later, send);
    } else this.draw(mark, target.place);
    return true;
  }

  /** Lets a hit land after `wait` milliseconds, where its target is then. Later hits may land before it. */
  strike(target: WarUnit, hit: HurtVo, wait: number): void {
    const { vo } = target;
    const order = ++this.strikes;
    // The target may have fallen, and its figure may show another fighter now.
    const isGone = () => target.vo !== vo || this.unit(vo!.fid) !== target;
    this.after(wait, () => {
      if (isGone()) return;
      assign(hit, target.place, {
        camp: vo!.camp,
        tall: target.tall,
        seen: this.layer.seen,
        share: Math.abs(hit.hurt) / vo!.maxHp,
        font: vo!.camp === 1 ? 'font1_fnt' : 'font3_fnt',
      });
      WarData.instance.warHurt = hit;
      if (hit.isEnergy) return;
      this.after(STRIKE_DELAY, () => {
        if (isGone()) return;
        const isCritical = hit.type === Hits.critical;
        if (isCritical || hit.isHeavy) this.unit(hit.releaseFid)?.hold();
        if (isCritical) this.layer.stun();
        if (isCritical || (hit.isHeavy && hit.hurt < 0 && hit.share >= GREAT_SHARE))
          this.layer.point(target, this.unit(hit.releaseFid));
        target.changeHp(hit, order);
      });
    });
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
    this.fitMask.alpha = DARK_ALPHA;
    this.after(FREEZE_TIME - DAWN_TIME, () => this.lighten());
    this.after(FREEZE_TIME, () => this.thaw());
  }

  private lighten(): void {
    tween<Image>(this.fitMask).to({ alpha: 0 }, DAWN_TIME);
    for (const unit of this.layer.unitList.values()) {
      if (unit.visible) continue;
      assign(unit, { visible: true, alpha: 0 });
      tween<WarUnit>(unit).to({ alpha: 1 }, DAWN_TIME);
    }
  }

  private thaw(): void {
    stopTweens(this.fitMask);
    this.fitMask.removeFromParent();
    for (const unit of this.layer.unitList.values()) assign(unit, { visible: true, alpha: 1 });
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
    const timer = clock.after(ms, () => {
      this.timers = this.timers.filter((other) => other !== timer);
      run();
    });
    this.timers.push(timer);
  }
}

const shown = (row: object, more: Partial<SkillShow> = {}): SkillShow =>
  Object.assign(Object.create(Object.getPrototypeOf(row)), row, { x: 0, y: 0, tox: 0, toy: 0, scale: 1 }, more);

/** Whether the effect plays once for all targets, and not on each of them. */
const isOnce = ({ pic, effectNumber }: SkillShow, hits: HurtVo[]): boolean =>
  !!pic && (!hits.length || effectNumber !== hits.length);
const isPlaced = (skill: SkillShow): boolean => placed.some((code) => skill.isActType(code));

/** Place of a fighter's chest. Effects fly from chest to chest. */
const heartOf = ({ place: { x, y } }: WarUnit) => ({ x, y: y - 56 });
const aimAt = (target: WarUnit) => {
  const { x, y } = heartOf(target);
  return { tox: x, toy: y };
};

/** Turns a fighter to the targets, if all of them are behind his back. */
function face(caster: WarUnit, targets: (WarUnit | undefined)[]): void {
  const isBehind = (target?: WarUnit) => !!target && target.x !== caster.x && target.x < caster.x !== caster.facesLeft;
  if (targets.length && targets.every(isBehind)) caster.face(caster.facesLeft);
}

function runUp(caster: WarUnit, target: WarUnit | undefined, charge = plainCharge): void {
  if (!target) return;
  const { x, y } = target.place;
  const distance = x - caster.x;
  const apart = STRIKING_DISTANCE + caster.girth + target.girth;
  const short = charge.past ? -charge.past : Math.min(apart, Math.abs(distance));
  caster.attack.lunge(distance - Math.sign(distance) * short, y - caster.y, charge);
}
