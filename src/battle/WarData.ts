import { Data } from '../core/mvc/data';
import { single } from '../engine/single';

/** The state of the fight. */
export class WarData extends Data {
  static get instance(): WarData {
    return single(WarData);
  }

  /** The line-up has changed: the idle fight goes on with it, and keeps its next reports for later. */
  notUpdataHangUp = false;
}
