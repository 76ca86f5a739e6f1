/*
 * Reads the fragments of "item_chip" into records that are found by `itemId` or picked out by what
 * they combine into.
 */
import type { IItemDisplay } from '../../core/hooks';
import { single } from '../../engine/single';
import { shown } from '../formats/display';
import { from, num, record, table, text } from '../loading/table';

/** A fragment: enough of them combine into the reward. */
export class DebrisVo
  extends record({
    itemId: from('id', num),
    ...shown,
    /** What the fragments combine into. */
    chiptype: from('type', num),
    requirement: num,
    reward: text,
  })
  implements IItemDisplay
{
  num = 0;
}

export class DebrisDefinition extends table('item_chip', DebrisVo, 'itemId') {
  static get instance(): DebrisDefinition {
    return single(DebrisDefinition);
  }

  /**
   * The array is new, but its records are the shared stored rows: take a copy from `getVo` before
   * setting `num`. An unknown kind gives an empty array.
   */
  getChip(kind: number): DebrisVo[] {
    return this.rows.filter((chip) => chip.chiptype === kind);
  }
  getChip1(kind: number, quality: number): DebrisVo[] {
    return this.getChip(kind).filter((chip) => chip.quality === quality);
  }
}
