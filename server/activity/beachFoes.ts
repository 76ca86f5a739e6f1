import { Companies, type Company, friendOf } from '../../src/activity/festival/rules';
import type { SummerHdVo } from '../../src/activity/festival/tables';
import { lookingLike, monsters } from '../battle/sides';
import type { Side } from '../battle/team';
import type { Player } from '../core/player';
import { type Row, rows } from '../core/tables';

// Fights on the summer beach are short, as players repeat them for a hero. A guest comes in another company each time.

export const guests = rows<Row<typeof SummerHdVo>>('hd_summer_monster');

/** Power of usual and of rare guests, as a part of that of the campaign's foes. */
const POWERS = [0.6, 0.7];

/** The share of its health that a hurt guest still has. */
export const HURT = 0.5;

/**
 * The places of all fighters, and the health and attack that they have together, as parts of those of the campaign's
 * foes. Free players must beat each company, as only the rarest guest leaves the rarest shells.
 */
const companies: Record<Company, { places: number[]; health: number; attack: number }> = {
  [Companies.family]: { places: [1, 2, 3], health: 0.28, attack: 0.8 },
  [Companies.friends]: { places: [1, 3, 4, 6], health: 0.24, attack: 0.8 },
  [Companies.crowd]: { places: [1, 2, 3, 4, 5, 6], health: 0.06, attack: 0.8 },
  [Companies.hurt]: { places: [2], health: 1, attack: 0.4 },
};

/** The foes in a fight with a guest. They get stronger with the player. */
export function foesOf({ dungeonId }: Player, guest: number, company: Company): Side {
  const { type, monster_model } = guests.find(guest)!;
  const usual = monsters(Math.max(1, dungeonId - 1), { power: POWERS[type - 1] });
  const sumOf = (key: string) => usual.fighters.reduce((sum, { values }) => sum + values[key], 0);
  const { places, health, attack } = companies[company];
  const hp = Math.ceil((health * sumOf('hp')) / places.length);
  const att = (attack * sumOf('att')) / places.length;
  // Guests resist no kind of attack.
  const def = sumOf('att') / 10;
  const fighters = places.map((place) => ({
    ...usual.fighters[0],
    place,
    values: { hp, att, def, m_def: def },
    hp: company === Companies.hurt ? Math.ceil(HURT * hp) : hp,
  }));
  const foes = lookingLike({ ...usual, fighters }, monster_model!);
  if (company !== Companies.friends) return foes;
  const friends = lookingLike(foes, guests.find(friendOf(guest))!.monster_model!);
  return { ...foes, fighters: foes.fighters.map((one, k) => (k % 2 ? friends.fighters[k] : one)) };
}
