// Places for icons, buttons and buildings on the main screen and in the city. Features fill them by these names, and a
// place that no feature fills stays hidden. The screens decide where each place is and in which order they stand.

/**
 * Icons at the upper edge. The first number is the row: 0 for offers and 1 for activities on the main screen, 2 for the
 * city. The second number is the icon.
 */
export type IconId = `${0 | 1 | 2}.${number}`;
/** Icons that use the picture of another one. */
export const lookAlikes: { readonly [id in IconId]?: IconId } = { '0.2': '1.15', '0.21': '1.21' };

/**
 * Buttons around the fight. A tap on `more` shows the buttons that are hidden at first, and `blessing` shows that a
 * blessing is active.
 */
export const Buttons = {
  more: 'btn0',
  friends: 'btn1',
  mail: 'btn2',
  shop: 'btn3',
  notice: 'btn4',
  lineUp: 'btn5',
  awakening: 'btn6',
  forge: 'btn7',
  formations: 'btn8',
  chat: 'btn9',
  lifeStars: 'btn30',
  weapons: 'btn31',
  treasures: 'btn32',
  pets: 'btn33',
  beasts: 'btn40',
  blessing: 'addPic',
} as const;
export type ButtonId = Exclude<(typeof Buttons)[keyof typeof Buttons], typeof Buttons.more>;

/**
 * Buildings in the city. Some have old names: `copy` is the realm, `quartet` the siege, `siege` the country, and
 * `expedition` the gauntlet.
 */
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

/** State of an icon or building: 1 shows it with a red dot, 0 without, -1 hides it, and undefined changes nothing. */
export type Sign = 1 | 0 | -1 | undefined;
/** Returns the state of an icon for something that is offered from time to time. `waits` adds a red dot. */
export const signOf = (isOffered: boolean, waits = false): Sign => (isOffered ? (waits ? 1 : 0) : -1);
/** What a tap does. A text such as "1,233,0" names a kind of place, its id and its tab. A function is called. */
export type Way = string | (() => void);

/** An icon at the upper edge. */
export interface TopIcon {
  sign: () => Sign;
  way: Way;
  /** Function that must be open, if it isn't the gate of the window that the icon leads to. */
  gate?: number;
  /** Seconds that are left, or a short word in their place. It is read each second. */
  left?: () => number | string;
  /** A number in a small bubble. */
  count?: () => number;
}

export interface MainButton {
  way: Way;
  /** Whether the button has a red dot. */
  note?: () => boolean;
  isShown?: () => boolean;
  /** How many unread letters or lines the button shows. */
  unread?: () => number;
  /** Whether a bubble beside the button invites the player to tap it. */
  calls?: () => boolean;
  /** Whether something behind the button is cheaper at the moment. */
  bargain?: () => boolean;
  /** Text that appears beside the button after a tap. It is read each second until it is empty. */
  says?: () => string;
}

export interface Building {
  way: Way;
  /** Whether the building has a red dot, because something waits to be taken. */
  note?: () => boolean;
  /** Whether crossed swords appear above the building. */
  fights?: () => boolean;
}
