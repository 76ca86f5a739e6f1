/*
 * Cuts the peak's score into seven bands of SPAN points, one for each name.
 */
import type { RowOf } from '../../src/config/loading/table';
import type { fristZhdVo } from '../../src/crossserver/peak/tables';
import type { Table } from '../data/tables';

const peaks = ['山脚', '山腰', '云台', '雪线', '险峰', '绝顶', '天外'];
const SPAN = 200;

/**
 * Bands must not overlap: the first is 0 to 199, the second 200 to 399. The last starts at 1200.
 */
const rows: RowOf<typeof fristZhdVo>[] = peaks.map((segment_name, k) => {
  const isLast = k + 1 === peaks.length;
  return {
    id: k + 1,
    segment_name,
    score_min: k * SPAN,
    score_max: isLast ? 999999 : (k + 1) * SPAN - 1,
    sign: k + 1,
    picture: `265_${k + 1}`,
    max_segment: Number(isLast),
  };
});

export default { table: 'hd_peakedness', part: 3, rows } satisfies Table;
