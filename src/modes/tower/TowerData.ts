import { Data } from '../../core/mvc/data';
import { single } from '../../engine/single';

/** The tower climb. */
export class TowerData extends Data.with({ update: 0 }) {
  static get instance(): TowerData {
    return single(TowerData);
  }

  /** Absent until the tower's first answer. */
  myTower?: { level: number };
}
