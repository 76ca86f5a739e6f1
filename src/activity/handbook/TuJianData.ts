import { firstOfEach } from '../../config/loading/table';
import { Data } from '../../core/mvc/data';
import { single } from '../../engine/single';
import { EquipDefinition, type EquipVo } from '../../player/equip/tables';
import { UnitDefinition } from '../../player/hero/tables';
import type { UnitVo } from '../../player/hero/UnitVo';

/** The highest grade of heroes. Its heroes are shown together with those of the second grade. */
const BEST_GRADE = 8;
const SECOND_GRADE = 7;
const LEAST_GRADE = 3;

const bySort = (a: UnitVo, b: UnitVo): number => b.sort - a.sort;

/** The handbook of all heroes and pieces that the player has ever had. */
export class TuJianData extends Data.with({ update: 0, useupdate: 0 }) {
  static get instance(): TuJianData {
    return single(TuJianData);
  }

  /** Kinds of heroes, and of equipment, that the player has ever had. */
  heroList: number[] = [];
  equipList: number[] = [];
  /** The country whose heroes are shown; 0 for all. */
  countryId = 0;

  getHeroBol(id: number): boolean {
    return this.heroList.includes(id);
  }

  /** How many of all heroes (1) or pieces (2) the player has had. */
  getNum(kind: number): [collected: number, all: number] {
    const ids =
      kind === 1
        ? UnitDefinition.instance.getHeroList().map(({ heroId }) => heroId)
        : this.pieces.map(({ itemId }) => itemId);
    const had = new Set(kind === 1 ? this.heroList : this.equipList);
    return [ids.filter((id) => had.has(id)).length, ids.length];
  }

  /** Heroes by grade, the best first. */
  getGroups(): { quality: number; heroes: UnitVo[] }[] {
    const listed = UnitDefinition.instance.getHeroList().filter(({ sort }) => sort > 0);
    const grades = Array.from({ length: SECOND_GRADE - LEAST_GRADE + 1 }, (_, k) => SECOND_GRADE - k);
    return grades.flatMap((quality) => {
      const all = [quality, ...(quality === SECOND_GRADE ? [BEST_GRADE] : [])].flatMap((grade) =>
        listed.filter((hero) => hero.quality === grade),
      );
      const heroes = all.filter(({ country }) => !this.countryId || country === this.countryId).sort(bySort);
      return all.length ? { quality, heroes } : [];
    });
  }

  private get pieces(): EquipVo[] {
    return EquipDefinition.instance.getEquipList().filter(({ client_group }) => client_group > 0);
  }
  /** Equipment by its sets, the highest stage first. */
  getEquip(): EquipVo[][] {
    const { pieces } = this;
    return firstOfEach(pieces, 'client_group')
      .map(({ client_group }) => pieces.filter((piece) => piece.client_group === client_group))
      .reverse();
  }
}
