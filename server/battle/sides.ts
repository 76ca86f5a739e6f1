import { Fighters } from '../../src/battle/records';
import type { MonsterGroupVo } from '../../src/battle/tables';
import { MAIN, type Values } from '../../src/config/growth';
import { Tuning } from '../../src/config/tuning';
import type { MonsterModelVo, MonsterVo } from '../../src/player/hero/tables';
import { areUnited } from '../../src/player/lineUp/rules';
import type { Player } from '../core/player';
import { type Row, rows, tuned } from '../core/tables';
import { castersOf } from '../growth/beasts';
import { battleValues, type Hero, heroRowOf, lineUp, sharedGains } from '../player/heroes';
import { fightingOf } from '../player/strength';
import { isOnField } from './field';
import type { Side } from './team';
import type { Fighter } from './unit';

// Makes the sides of fights: from a player's heroes, or from foes that a row of a table names.

const groups = rows<Row<typeof MonsterGroupVo>>('monster_group');
const monsterRows = rows<Row<typeof MonsterVo>>('monster_list');
const models = rows<Row<typeof MonsterModelVo>>('monster_model');

/**
 * The side of a player: the line-up, or a squad of other heroes in the order of their places. Free places are
 * undefined.
 */
export function sideOf(player: Player, heroes = placed(lineUp(player))): Side {
  const { name, level, pictureId, pid } = player;
  const shared = sharedGains(player);
  const fighters = heroes.flatMap((hero, k): Fighter[] => {
    if (!hero) return [];
    const { heroId, level, awakenLv, soarLv } = hero;
    const values = battleValues(player, hero, shared);
    return [{ type: Fighters.hero, heroId, level, place: k + 1, values, awakenLv, soarLv }];
  });
  const side = { name, level, pictureId, roleid: pid, beasts: castersOf(player), fighters };
  const countries = fighters.flatMap((hero) => (isOnField(hero.place) ? [heroRowOf(hero).country] : []));
  return areUnited(countries) ? scaled(side, 1 + tuned(Tuning.countryBonus) / 100) : side;
}

export const powerOf = ({ fighters }: Side): number =>
  fighters.reduce((sum, { values }) => sum + fightingOf(values), 0);

/** A side with its strength multiplied. */
export function scaled(side: Side, share: number): Side {
  const fighters = side.fighters.map((fighter): Fighter => {
    const values = { ...fighter.values };
    for (const key of MAIN) values[key] = Math.ceil((values[key] ?? 0) * share);
    return { ...fighter, values };
  });
  return { ...side, fighters };
}

function placed(heroes: Hero[]): readonly (Hero | undefined)[] {
  const places: (Hero | undefined)[] = [];
  for (const hero of heroes) places[hero.teamPos - 1] = hero;
  return Array.from(places);
}

/**
 * Factor of the power that monsters have by their rows. It is below 1, as players fight with a plan and monsters don't.
 */
const MONSTER_SHARE = 0.74;
const EASE_ALONE = 0.59;
/** Share of its attack that a group keeps on average, as some of its fighters fall. */
const USUAL_SHARE = 0.6;

interface Share {
  /** Factor of attack and defences. It is below 1 for giants, whose strength is their health. */
  power?: number;
  /** The share of health that the foes still have. */
  health?: number;
  /** Factor of all values, so that the same foes can be met earlier or later in the game. */
  size?: number;
}

export function monsters(group: number, share: Share = {}): Side {
  const entries = groups.find(group)!.group_config.matchAll(/\[(\d+),(\d+)\]/g);
  const places = [...entries].map(([, place, id]) => ({ place: Number(place), id: Number(id) }));
  return squad(places, share);
}

/** The same side with the figures of one kind of monster. Its strength stays. */
export function lookingLike(side: Side, model: number): Side {
  const { id } = monsterRows.all.find(({ model_id }) => model_id === model)!;
  const fighters = side.fighters.map((fighter) => ({ ...fighter, heroId: id }));
  return { ...side, name: models.find(model)!.name, fighters };
}

/** A side of monsters in these places, at their own level or another. */
export function squad(
  places: { place: number; id: number; level?: number }[],
  { power = 1, health = 1, size = 1 }: Share = {},
): Side {
  const ease = places.length > 1 ? MONSTER_SHARE : EASE_ALONE;
  const fighters = places.map(({ place, id, level }): Fighter => {
    const values = valuesOfMonster(id, level);
    for (const key in values) values[key] *= size * (key === 'hp' ? ease : ease * power);
    values.hp = Math.ceil(values.hp);
    return {
      type: Fighters.monster,
      heroId: id,
      level: level ?? monsterRows.find(id)!.level,
      place,
      values,
      hp: Math.ceil(values.hp * health),
    };
  });
  keepUp(fighters);
  const leader = fighters.reduce((best, one) => (one.values.hp > best.values.hp ? one : best));
  const { name } = models.find(monsterRows.find(leader.heroId)!.model_id)!;
  return { name, level: leader.level, pictureId: 0, beasts: [], fighters };
}

/** A third of a monster's power is attack, a third both defences, a third health. */
export function valuesOfMonster(id: number, atLevel?: number): Values {
  const { fighting, hp, level } = monsterRows.find(id)!;
  const share = atLevel ? atLevel / level : 1;
  const power = fighting * share;
  return { att: power / 6, def: power / 12, m_def: power / 12, hp: hp * share };
}

/**
 * Sets the attack of a squad so that it fits the squad's power, however the fighters share that power. Otherwise one
 * strong foe would beat several weak ones of the same total power, as it attacks with full strength until the end.
 */
function keepUp(fighters: Fighter[]): void {
  const order = fighters.map(({ values }) => values).sort((a, b) => a.hp - b.hp);
  const health = order.reduce((sum, { hp }) => sum + hp, 0);
  const attack = order.reduce((sum, { att }) => sum + att, 0);
  let rest = attack;
  let dealt = 0;
  for (const { hp, att } of order) {
    dealt += hp * rest;
    rest -= att;
  }
  const share = dealt / (health * attack);
  for (const values of order) values.att *= USUAL_SHARE / share;
}
