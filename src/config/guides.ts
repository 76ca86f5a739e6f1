/**
 * Groups of the tutorial's steps, by what they teach: files in content/lessons/. Windows tell of the steps that the player
 * has done: `tellFeatures('guideStep', Guides.boats, 2)`. Some groups only other editions of the game have.
 */
export const Guides = {
  firstFight: 101,
  firstTask: 102,
  firstDraw: 103,
  firstGuest: 104,
  moreGuests: [111, 120, 122] as readonly number[],
  levels: 105,
  tavern: 106,
  equipment: 107,
  soloBosses: 108,
  moreLevels: 109,
  gauntlet: 110,
  refining: 112,
  mines: 113,
  tavernAgain: 114,
  gems: 115,
  tower: 116,
  breakthrough: 117,
  dailyTasks: 118,
  office: 119,
  shop: 121,
  arena: 123,
  weapons: 124,
  formations: 125,
  boats: 126,
  realm: 127,
  garden: 128,
  country: 129,
  siege: 130,
  awakening: 131,
  ladder: 132,
  beasts: 133,
  pets: 134,
  treasures: 135,
  expedition: 136,
  lifeStars: 137,
  idle: 138,
  tenDraws: 142,
} as const;

/** What a step that the player has done means for the tutorial: usually the next one ends with it. */
export const Lesson = { endsNext: 1, begins: 3, ends: 4 } as const;
export type LessonMode = (typeof Lesson)[keyof typeof Lesson];
