/*
 * Finds the named range that a score in the peak battle falls into, from the rows of one config
 * table.
 */
import { num, record, table, text } from '../../config/loading/table';
import { single } from '../../engine/single';

/** A range of scores in the peak battle. */
export class fristZhdVo extends record({
  id: num,
  segment_name: text,
  score_min: num,
  score_max: num,
  sign: num,
  picture: text,
  /** 1 for the highest range. */
  max_segment: num,
}) {}

export class fristZhdDefinition extends table('hd_peakedness', fristZhdVo, 'id') {
  static get instance(): fristZhdDefinition {
    return single(fristZhdDefinition);
  }

  /**
   * Both bounds count as inside. If ranges overlap, the first row wins, and a score outside them
   * gives undefined.
   */
  getVo1(score: number): fristZhdVo | undefined {
    return this.rows.find(({ score_min, score_max }) => score_min <= score && score <= score_max);
  }
}
