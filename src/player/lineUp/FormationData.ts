import { Functions } from '../../config/functions';
import { tuned } from '../../config/loading/ConfigDefinition';
import { Tuning } from '../../config/tuning';
import { isOpen, mayEnter } from '../../core/feature';
import { Data } from '../../core/mvc/data';
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { single } from '../../engine/single';
import { BagData } from '../bag/BagData';
import { RoleData } from '../RoleData';
import { formationCost, LAST_FRONT, reserveGates } from './rules';
import { TacticalDefinition, type TacticalVo } from './tables';

export const isPlaceOpen = (place: number): boolean => isOpen(reserveGates[place]);

/**
 * The formations of the line-up, and the rules for its places. `update` goes up with the formations, `istrue` when one
 * has risen, and `changePos` when the server has answered to an exchange of places.
 */
export class FormationData extends Data.with({ update: 0, istrue: 0, changePos: 0 }) {
  static get instance(): FormationData {
    return single(FormationData);
  }

  /** All formations, by their numbers. */
  readonly list0: TacticalVo[] = [];
  /** The formation in use, or 0. */
  curId = 0;
  /** The formation that the window shows. */
  anniuId = 0;

  /** The server sends the number of the formation in use, and then the level of each formation. */
  setFormations([inUse, ...levels]: number[]): void {
    this.curId = this.anniuId = inUse;
    const formations = levels.map((level, k) => Object.assign(TacticalDefinition.instance.getVo(k + 1), { level }));
    this.list0.splice(0, Number.POSITIVE_INFINITY, ...formations);
  }

  raise(id: number): void {
    const formation = this.list0.find((formation) => formation.id === id);
    if (formation) formation.level++;
  }

  isUnlocked({ condition, level }: TacticalVo): boolean {
    return RoleData.instance.dungeonId >= condition && level > 0;
  }
  /** Whether a formation can rise a level now. */
  canLevel(formation: TacticalVo): boolean {
    return (
      this.isUnlocked(formation) && BagData.instance.canPay(formationCost(formation, formation.level, this.lastLevel))
    );
  }
  get lastLevel(): number {
    return tuned(Tuning.lastFormationLevel);
  }
  /** Power that all formations bring. */
  zhefaZHl(): number {
    return this.list0
      .filter((formation) => this.isUnlocked(formation))
      .reduce((sum, formation) => sum + formation.getZdl(), 0);
  }
  /** Whether formations have a red dot. */
  setNote(): boolean {
    return isOpen(Functions.formations) && this.list0.some((formation) => this.canLevel(formation));
  }

  /** Whether a hero may move from one place to another. If not, a message says why. */
  panduan(target: number, origin: number): boolean {
    const heroes = RoleData.instance.onRearHeroList;
    const isLast = heroes.filter(({ teamPos }) => teamPos <= LAST_FRONT).length <= 1;
    const isTaken = heroes.some(({ teamPos }) => teamPos === target);
    if (origin <= LAST_FRONT && target > LAST_FRONT && isLast && !isTaken) {
      ErrorCode.addCode(Codes.lastInFront);
      return false;
    }
    return mayEnter(reserveGates[target]);
  }
}
