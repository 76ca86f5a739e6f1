/*
 * Turns star tickets into life stars, keeps the better ones, and raises those that are worn. The
 * worn stars form one flat list for the whole team, in which each hero owns a run of neighbouring
 * places. Drawing comes first, so that a level is not bought for a star that the same round
 * replaces.
 */
import { transient } from '../../../server/core/feature';
import { rows } from '../../../server/core/tables';
import { starGains, starRules } from '../../../server/growth/lifeStars';
import { Functions } from '../../../src/config/functions';
import type { Values } from '../../../src/config/growth';
import { some } from '../../../src/config/items';
import type { RowOf } from '../../../src/config/loading/table';
import { SLOTS } from '../../../src/growth/lifeStars/rules';
import type { LifeStarVo } from '../../../src/growth/lifeStars/tables';
import type { Growth } from '../parts';
import { raise } from '../team';
import type { Walker } from '../walker';

const starKinds = rows<RowOf<typeof LifeStarVo>>('wf_star');

/** Grades of the stars that tickets draw. */
const [COMMON, RARE] = [3, 4];
const DRAWS_PER_RARE_STAR = 5;

interface Star {
  itemId: number;
  lv: number;
}
const state = transient((_walker: Walker) => ({ worn: [] as Star[], drawn: 0 }));
const gradeOf = ({ itemId }: Star): number => starKinds.find(itemId)!.quality!;

/** Replaces the worst star by a better one. The levels have to be bought again. */
function wear(worn: Star[], places: number, star: Star): void {
  if (worn.length < places) worn.push(star);
  else {
    // Takes the first star of a lower grade. If there is none, the new star is dropped.
    const worst = worn.findIndex((one) => gradeOf(one) < gradeOf(star));
    if (worst >= 0) worn[worst] = star;
  }
}

/** Life stars. Tickets draw them, and stardust raises them. */
export default {
  isFine: true,
  fun: Functions.lifeStars,
  grow(walker) {
    const record = state(walker);
    const places = walker.team.members.length * SLOTS.length;
    while (walker.bag.pay(some({ starTicket: 1 }), 1)) {
      // Draws 1 to 4 are common and draw 5 is rare, as 5 % 5 is 0. The count lives in the state,
      // so the rhythm goes on from one round to the next.
      const quality = ++record.drawn % DRAWS_PER_RARE_STAR ? COMMON : RARE;
      wear(record.worn, places, { itemId: quality * 100 + 1 + (record.drawn % SLOTS.length), lv: 1 });
    }
    raise(
      record.worn,
      ({ lv }) => lv,
      (star) => {
        const rises = walker.bag.take(starRules.level(star.lv, gradeOf(star)));
        if (rises) star.lv++;
        return rises;
      },
    );
  },
  hero: (walker, member) => {
    // The first hero gets the first SLOTS.length stars, the second hero the next ones. Later
    // heroes go without while the list is short.
    const k = walker.team.members.indexOf(member);
    return state(walker)
      .worn.slice(k * SLOTS.length, (k + 1) * SLOTS.length)
      .reduce<Values>(starGains, {});
  },
} satisfies Growth;
