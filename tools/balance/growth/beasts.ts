/*
 * Raises a walker's sacred beasts from the bag, then hands out the books found there. Beasts and
 * worn books sit in one state per walker, which growing changes and the gains read. Training comes
 * before the books, because a beast's level decides which books it can wear.
 */
import type { BeastSkill } from '../../../content/tables/saintbeast_skill';
import { transient } from '../../../server/core/feature';
import { rows } from '../../../server/core/tables';
import { beastGains, bookPlace, learningCost, trainingCost } from '../../../server/growth/beasts';
import { Functions } from '../../../src/config/functions';
import { BOOK, FULL_LEVEL, waits } from '../../../src/growth/beasts/rules';
import type { Growth } from '../parts';
import { raise } from '../team';
import type { Walker } from '../walker';

const beastSkills = rows<BeastSkill>('saintbeast_skill', 'skill_id');

const state = transient((_walker: Walker) => ({
  beasts: [103, 104, 105, 106].map((fun, k) => ({ id: k + 1, fun, level: 1, sch: 0, skill: 1 })),
  /** The books that beasts wear, by beast and place. */
  books: new Map<string, BeastSkill>(),
}));
type Beast = ReturnType<typeof state>['beasts'][number];
const open = (walker: Walker): Beast[] => state(walker).beasts.filter(({ fun }) => walker.isOpen(fun));

/**
 * Makes one step and tells whether it was paid for. A beast that waits has to learn its next skill
 * first, and gets no training until the bag can pay for that.
 */
function train({ bag, level }: Walker, beast: Beast): boolean {
  if (waits(beast)) {
    const learns = bag.take(learningCost(beast.id, beast));
    if (learns) beast.skill++;
    return learns;
  }
  const cost = trainingCost(beast, level);
  if (!bag.take(cost)) return false;
  beast.sch += cost.gain!;
  if (beast.sch >= FULL_LEVEL) {
    // The surplus carries over to the next level instead of being lost.
    beast.sch -= FULL_LEVEL;
    beast.level++;
  }
  return true;
}

/** Gives each book to the first beast that has a worse one in its place. Melts the book if no beast needs it. */
function read(walker: Walker): void {
  const { books } = state(walker);
  for (const book of beastSkills.all.filter(({ skill_type }) => skill_type === BOOK)) {
    while (walker.bag.pay(`[b_skill:${book.skill_id}:1]`)) {
      const places = open(walker).flatMap(({ id, level }) => {
        // A level that is too low gives false, and the next line drops it just like a missing
        // place.
        const place = level >= book.beast_level! && bookPlace(book.skill_id!, id);
        return place ? [`${id}_${place}`] : [];
      });
      // An empty place counts as level 0. A book of equal level replaces nothing.
      const worse = places.find((place) => (books.get(place)?.level ?? 0) < book.level!);
      if (worse) books.set(worse, book);
      else walker.receive(book.decomposition);
    }
  }
}

/** Sacred beasts and their books. */
export default {
  isFine: true,
  fun: Functions.lordSkills,
  grow(walker) {
    raise(
      open(walker),
      ({ level, sch }) => level + sch / 10000,
      (beast) => train(walker, beast),
    );
    read(walker);
  },
  lineUp: (walker) =>
    beastGains(
      open(walker).map(({ level }) => level),
      [...state(walker).books.values()].map(({ skill_id }) => skill_id!),
    ),
  // Closed beasts are included with their first skill, so a position in the list always means the
  // same beast.
  skills: (walker) => state(walker).beasts.map(({ skill }) => skill),
} satisfies Growth;
