/**
 * Places of the main screen and the city. Features fill them, by these names; a place that nobody fills isn't there.
 * The screens know where each stands, in which order, and which function opens it.
 */

/** Icons at the upper edge: 0 offers and 1 activities on the main screen, 2 in the city; then which of them. */
export type IconId = `${0 | 1 | 2}.${number}`;

/** Buttons around the fight, and `addPic`, the sign of a blessing. */
export type ButtonId = `btn${1 | 2 | 3 | 4 | 5 | 6 | 7 | 8 | 9 | 30 | 31 | 32 | 33 | 40}` | 'addPic';

/** Buildings of the city. */
export type BuildingId =
  | 'tower'
  | 'copy'
  | 'boss'
  | 'crossServer'
  | 'quartet'
  | 'siege'
  | 'arena'
  | 'medicine'
  | 'expedition'
  | 'boat'
  | 'field';

/** What the main screen asks the server when it stands, and at each new day, in this order. */
export const queries = [
  'stages',
  'pets',
  'signGift',
  'arrays',
  'weapons',
  'vip',
  'tower',
  'bosses',
  'peopleBosses',
  'levelGifts',
  'signIn',
  'idle',
  'country',
  'destiny',
  'blueprints',
  'shop27',
  'countryWar',
  'shop30',
  'shop14',
  'shop12',
  'redGear',
  'adventure',
  'gauntlet',
  'friends',
  'hub',
  'shop17',
  'shop2',
  'contest',
  'wilds',
  'boats',
  'garden',
  'recruit',
  'beasts',
  'siege',
  'tasks',
  'achievements',
  'office',
  'share',
] as const;
export type QueryId = (typeof queries)[number];
