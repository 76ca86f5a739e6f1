import { copyOf, keyedRows, num, record, text } from '../../config/loading/table';
import { single } from '../../engine/single';

export class LianLuVo extends record({
  id: num,
  /** The kind of the thing, by the word that rewards use for it. */
  coding: text,
  quality: num,
  /** What melting the thing returns, besides everything that went into it. */
  reward: text,
  /** Price of renewing the thing. */
  price: text,
  /** For equipment the stage, for an item its number. */
  value: num,
}) {}

/** What the forge returns and costs. If several rows are about the same thing, the last one counts. */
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
