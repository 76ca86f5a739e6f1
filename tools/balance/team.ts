import { rows } from '../../server/core/tables';
import type { Growth as Grown, Worn } from '../../server/player/strength';
import type { RowOf } from '../../src/config/loading/table';
import { FITS_ALL } from '../../src/player/equip/rules';
import type { EquipVo } from '../../src/player/equip/tables';
import type { UnitVo } from '../../src/player/hero/UnitVo';

const heroRows = rows<RowOf<typeof UnitVo>>('hero_list');
const pieceRows = rows<RowOf<typeof EquipVo>>('equip');

const untrained = { level: 1, stages: 0, star: 0, atkLtCnt: 0, defLtCnt: 0, mdefLtCnt: 0, hpLtCnt: 0 };

/** A hero of the line-up. */
export interface Member {
  growth: Required<Grown>;
  /** What the hero wears, by slot from 1. */
  worn: Worn[];
}

export const gradeOf = ({ growth }: Member): number => heroRows.find(growth.heroId)!.quality!;
const worthOf = (piece: Worn | undefined): number => {
  const { att = 0, def = 0, m_def = 0, hp = 0 } = (piece && pieceRows.find(piece.itemId)) ?? {};
  return att + def + m_def + hp / 10;
};

/** Always takes a step for the lowest of `all`, until no step succeeds. Whoever fails once isn't tried again. */
export function raise<T>(all: T[], at: (one: T) => number, step: (one: T) => boolean): void {
  let able = all;
  while (able.length) {
    const lowest = Math.min(...able.map(at));
    able = able.filter((one) => at(one) > lowest || step(one));
  }
}

/** The heroes whom the player has, those among them who fight, and their equipment. */
export class Team {
  readonly members: Member[] = [];
  private owned: number[] = [];

  /** How many heroes the player has. */
  get size(): number {
    return this.owned.length;
  }

  /** Adds a hero. Returns whether the player didn't have this one yet. */
  join(heroId: number): boolean {
    if (this.owned.includes(heroId)) return false;
    this.owned.push(heroId);
    this.owned.sort((a, b) => heroRows.find(b)!.quality! - heroRows.find(a)!.quality!);
    return true;
  }

  /**
   * Lines up the best heroes. They get the growth of those who leave, as the forge returns what that has cost. Returns
   * how many are new in the line-up.
   */
  arrange(places: number): number {
    const best = this.owned.slice(0, places);
    const fighting = this.members.map(({ growth }) => growth.heroId);
    for (const [k, heroId] of best.entries()) {
      this.members[k] ??= { growth: { heroId, ...untrained }, worn: [] };
      this.members[k].growth.heroId = heroId;
    }
    return best.filter((heroId) => !fighting.includes(heroId)).length;
  }

  /** Gives a piece to the hero who has the worst one of its kind. The forge passes the old piece's growth on. */
  wear(itemId: number): void {
    const { type: slot, mold } = pieceRows.find(itemId)!;
    const fresh = { itemId, enhanceLv: 0, refiningLv: 0, startLv: 0, jewels: '0;0;0;0;0' };
    const [last] = this.members
      .filter(({ growth }) => [FITS_ALL, heroRows.find(growth.heroId)!.e_mold].includes(mold))
      .sort((a, b) => worthOf(a.worn[slot!]) - worthOf(b.worn[slot!]));
    if (last && worthOf(fresh) > worthOf(last.worn[slot!]))
      last.worn[slot!] = { ...fresh, ...last.worn[slot!], itemId };
  }
}
