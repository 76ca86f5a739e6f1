/*
 * Describes the table of opening rankings, which can be listed in the order of `sort`.
 */
import { num, record, table, text } from '../../config/loading/table';
import { single } from '../../engine/single';

/** A ranking of a server's first days. */
export class HDRankingVo extends record({ id: num, name: text, day: text, intro: text, sort: num }) {}

export class HDRankingDefinition extends table('hd_ranking', HDRankingVo, 'id') {
  static get instance(): HDRankingDefinition {
    return single(HDRankingDefinition);
  }

  getListVo(): HDRankingVo[] {
    // Lower numbers come first, and equal ones keep their order.
    return this.rows.sort((a, b) => a.sort - b.sort);
  }
}
