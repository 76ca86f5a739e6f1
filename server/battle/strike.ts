import type { Buff } from '../../content/tables/buff_list';
import type { BeastSkill } from '../../content/tables/saintbeast_skill';
import type { Skill } from '../../content/tables/skillWords';
import { type HitInfo, Hits, type HitType } from '../../src/battle/records';
import { MAGIC, Reaches } from '../../src/battle/rules';
import { add, type Values } from '../../src/config/growth';
import type { ShengShLvSkillVo } from '../../src/growth/beasts/tables';
import { type Row, rows } from '../core/tables';
import { isInFront, rankOf } from './field';
import type { Caster } from './team';
import { FULL_FURY, type Unit } from './unit';

// Strikes: which units they reach, how much damage they do, and which marks they leave.

const buffs = rows<Buff>('buff_list');
const beastSkills = rows<BeastSkill>('saintbeast_skill', 'skill_id');
const beastLevels = rows<Row<typeof ShengShLvSkillVo>>('saintbeast_skill_level', 'skill_id', 'level');

/** Reaches from this number on mean the fighter's own side. */
const OWN_SIDE = 200;
/** The type of buffs that are good for their bearer. */
const GOOD_BUFF = 1;
/** How many turns the mark of a beast lasts. */
const CAST_TURNS = 3;

export interface Strike {
  reach: number;
  /** The share of the attack that counts for the damage. */
  share: number;
  isMagic: boolean;
  isGreat: boolean;
  /** The unit that strikes; undefined if a lord's beast does. `from` are the values that count. */
  by?: Unit;
  from: Values;
  /** The mark that the strike leaves. `effect.tick` is health each turn, in hundredths of a percent of the attack. */
  leaves?: { buff: Buff; turns: number; chance: number; effect: Values };
}

/** What a skill does, whoever uses it. This is kept, as fights use the same skills again and again. */
const known = new WeakMap<Skill, Pick<Strike, 'reach' | 'leaves'> & { percent: number }>();
function effectOf(skill: Skill) {
  let effect = known.get(skill);
  if (!effect) {
    const reach = Number.parseInt(skill.act_range!, 10);
    const percent = Number.parseInt(skill.act_percent!, 10);
    known.set(skill, (effect = { reach, percent, leaves: skill.buff ? leftBy(skill) : undefined }));
  }
  return effect;
}

export function strikeOf(by: Unit, skill: Skill): Strike {
  const isGreat = skill === by.great;
  const awakened = by.now[isGreat ? 'skill_hero_add' : 'skill_comm_add'] ?? 0;
  const { reach, percent, leaves } = effectOf(skill);
  return { reach, share: (percent + awakened) / 10000, isMagic: by.isMagic, isGreat, by, from: by.now, leaves };
}

function leftBy({ buff: id, buff_round, buff_pro }: Skill): Strike['leaves'] {
  const buff = buffs.find(id!)!;
  const effect: Values = { tick: buff.tick ?? 0 };
  add(effect, buff.effect);
  return { buff, turns: buff_round!, chance: buff_pro! / 100, effect };
}

/** What the strike of a beast does, whoever its lord is. */
const castings = new WeakMap<Caster, Omit<Strike, 'from'>>();
function castingOf(beast: Caster): Omit<Strike, 'from'> {
  let casting = castings.get(beast);
  if (!casting) {
    const { act_range, act_type, buff, changes, tick = 0 } = skillOf(beast);
    const { act_percent, buff_percent } = beastLevels.find(beast.id, beast.level)!;
    const effect: Values = { tick: tick * Number(buff_percent) };
    add(effect, changes, Number(buff_percent));
    casting = {
      reach: Number(act_range),
      share: Number(act_percent) / 10000,
      isMagic: act_type === MAGIC,
      isGreat: false,
      leaves: { buff: buffs.find(buff!)!, turns: CAST_TURNS, chance: 1, effect },
    };
    castings.set(beast, casting);
  }
  return casting;
}

/** The strike of a beast. `from` are the average values of its lord's heroes. */
export const castOf = (beast: Caster, from: Values): Strike => ({ ...castingOf(beast), from });
export const skillOf = ({ id }: Caster): BeastSkill => beastSkills.find(id)!;

/** The units that a strike reaches, by the codes of `act_range`. */
export function targetsOf({ reach, by }: Strike, own: Unit[], foes: Unit[], random: () => number): Unit[] {
  switch (reach) {
    case Reaches.front:
      return rankedIn(foes, true);
    case Reaches.back:
      return rankedIn(foes, false);
    case Reaches.column: {
      const first = rankOf(nearest(foes, by!).place);
      return foes.filter(({ place }) => Math.abs(rankOf(place) - first) <= 0.5).slice(0, 3);
    }
    case Reaches.anyThree:
      return someOf(foes, 3, random);
    case Reaches.allFoes:
      return foes;
    case Reaches.weakestFoe:
      return [weakest(foes)];
    case Reaches.self:
      return [by!];
    case Reaches.weakestFriend:
      return [weakest(own)];
    case Reaches.allFriends:
      return own;
    default:
      return [nearest(foes, by!)];
  }
}

/** The nearest unit of the front rank, which protects those behind it. */
function nearest(foes: Unit[], { place }: Unit): Unit {
  const rank = rankOf(place);
  return rankedIn(foes, true).reduce((best, unit) =>
    Math.abs(rankOf(unit.place) - rank) < Math.abs(rankOf(best.place) - rank) ? unit : best,
  );
}

/** The units of the front or the back rank. If that rank is empty, those of the other rank. */
function rankedIn(units: Unit[], front: boolean): Unit[] {
  const ranked = units.filter(({ place }) => isInFront(place) === front);
  return ranked.length ? ranked : units;
}
const healthOf = ({ hp, maxHp }: Unit): number => hp / maxHp;
const weakest = (units: Unit[]): Unit =>
  units.reduce((least, unit) => (healthOf(unit) < healthOf(least) ? unit : least));
function someOf(units: Unit[], count: number, random: () => number): Unit[] {
  const rest = [...units];
  return rest.length <= count
    ? rest
    : Array.from({ length: count }, () => rest.splice(Math.floor(random() * rest.length), 1)[0]);
}

const DAMAGE_FACTOR = 3.5;
/** Chance of a critical hit between equals. */
const CRITICAL_CHANCE = 0.05;
const rateOf = (difference: number): number => Math.max(0.3, 1 + difference / 10000);

/** Strikes or heals one of the targets; `force` times as hard as usual. */
export function strikeTarget(strike: Strike, target: Unit, random: () => number, force = 1): HitInfo {
  const { share, isMagic, isGreat, by, from } = strike;
  const { now, maxHp } = target;
  if (strike.reach >= OWN_SIDE) {
    const healing = Math.round(from.att * share * (isGreat ? rateOf(from.skill_add) : 1));
    const healed = target.change(healing);
    if (by) by.healed += healed;
    return hitOf(target, by, healing, Hits.plain);
  }
  if (random() < (now.miss - from.hit) / 10000) return hitOf(target, by, 0, Hits.missed);
  const isCritical = random() < Math.max(CRITICAL_CHANCE, CRITICAL_CHANCE + (from.crt - now.ant) / 10000);
  let damage = force * DAMAGE_FACTOR * from.att * share * (0.9 + 0.2 * random());
  damage *= maxHp / (maxHp + 20 * (isMagic ? now.m_def : now.def));
  damage *= rateOf(from.att_add - now.att_res);
  if (isCritical) damage *= 1.5;
  if (isGreat) damage *= rateOf(from.skill_add - now.skill_res);
  const hurt = Math.max(1, Math.round(damage));
  const lost = -target.change(-hurt);
  if (by) by.dealt += lost;
  target.fury = Math.min(FULL_FURY, target.fury + Math.round((100 * lost) / maxHp));
  return hitOf(target, by, -hurt, isCritical ? Hits.critical : Hits.plain);
}
const hitOf = ({ fid, hp, fury }: Unit, by: Unit | undefined, hurt: number, type: HitType): HitInfo => ({
  fid,
  releaseFid: by?.fid ?? 0,
  hurt,
  curHp: hp,
  curFury: fury,
  type,
});

/** Leaves the strike's mark on its targets, or a good mark on the striker. Returns the units that got it. */
export function leaveMark({ leaves, reach, by, from }: Strike, hits: HitInfo[], units: Unit[], random: () => number) {
  if (!leaves) return [];
  const { buff, turns, chance, effect } = leaves;
  const isForStriker = buff.buff_type === GOOD_BUFF && reach < OWN_SIDE;
  const reached = units.filter((unit, k) => unit.hp && hits[k].type !== Hits.missed);
  const bearers = (isForStriker ? [by!] : reached).filter(() => random() < chance);
  for (const bearer of bearers) {
    bearer.lay({ buff, turns, effect, tick: Math.round((from.att * (effect.tick ?? 0)) / 10000), by });
    const hit = hits[units.indexOf(bearer)];
    if (hit && buff.hit && !effect.tick) hit.type = buff.hit;
  }
  return bearers;
}
