import { copyOf, keyedRows, num, record, text } from '../../config/loading/table';
import { single } from '../../engine/single';

export class LianLuVo extends record({
  id: num,
  /** Word of the kind of thing, as in reward strings. */
  coding: text,
  quality: num,
  /** What melting such a thing gives, besides all that it has grown by. */
  reward: text,
  /** Price of making it new again. */
  price: text,
  /** For equipment its stage, for an item its number. */
  value: num,
}) {}

/** What the furnace gives and takes. Of several rows for one thing the last one counts. */
export class LianLuDefinition extends keyedRows('forge', LianLuVo, 'id') {
  static get instance(): LianLuDefinition {
    return single(LianLuDefinition);
  }

  getVo(coding: string, quality: number): LianLuVo {
    return this.last({ coding, quality });
  }
  getVo1(coding: string, value: number): LianLuVo {
    return this.last({ coding, value });
  }
  getVo2(coding: string, quality: number, value: number): LianLuVo {
    return this.last({ coding, quality, value });
  }

  private last(wanted: Partial<LianLuVo>): LianLuVo {
    const isWanted = (row: LianLuVo) =>
      Object.entries(wanted).every(([key, value]) => row[key as keyof LianLuVo] === value);
    return copyOf(LianLuVo, this.rows.findLast(isWanted));
  }
}
