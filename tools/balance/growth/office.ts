/*
 * Promotes a walker through the offices for as long as the bag can pay, and reports the gains of
 * the office reached.
 */
import { officeGains } from '../../../server/activity/targets/office';
import { transient } from '../../../server/core/feature';
import { rows } from '../../../server/core/tables';
import type { OfficeVo } from '../../../src/activity/targets/tables';
import { Functions } from '../../../src/config/functions';
import type { RowOf } from '../../../src/config/loading/table';
import type { Growth } from '../parts';
import type { Walker } from '../walker';

const offices = rows<RowOf<typeof OfficeVo>>('position');

const career = transient((_walker: Walker) => ({ office: 0 }));

/** Offices, which merit buys one after the other. */
export default {
  fun: Functions.office,
  grow(walker) {
    const record = career(walker);
    // The price stands in the row of the current office: row 0 pays for office 1. The next row is
    // checked first, so nothing is paid at the last office.
    while (offices.find(record.office + 1) && walker.bag.pay(offices.find(record.office)!.consume)) record.office++;
  },
  lineUp: (walker) => officeGains(career(walker).office),
} satisfies Growth;
