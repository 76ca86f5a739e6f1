// Places of the main screen and the city. Features fill them, by these names; an unfilled place isn't shown. The screens
// know where each stands, in which order, and which function opens it.

/** Icons at the upper edge: 0 offers and 1 activities on the main screen, 2 in the city; then which of them. */
export type IconId = `${0 | 1 | 2}.${number}`;
/** Icons that have another's picture. */
export const lookAlikes: { readonly [id in IconId]?: IconId } = { '0.2': '1.15', '0.21': '1.21' };

/** Buttons around the fight. `more` folds the last ones out, and `blessing` is the sign of one. */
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

/** A sign on the main screen: 1 with a red dot, 0 without, -1 gone, undefined as it was. */
export type Sign = 1 | 0 | -1 | undefined;
/**
 * The sign of something that comes and goes: it is there while it is on offer, with a red dot while something waits.
 */
export const signOf = (isOffered: boolean, waits = false): Sign => (isOffered ? (waits ? 1 : 0) : -1);
/** Where a tap leads: kind of place, its id and tab, as in "1,233,0"; or something to do. */
export type Way = string | (() => void);

/** An icon in the rows at the upper edge. */
export interface TopIcon {
  sign: () => Sign;
  way: Way;
  /** Function that has to be open, where that isn't the gate of the window which it leads to. */
  gate?: number;
  /** Whether it has nothing but offers: where there are many icons, it stands with its like in the market. */
  sells?: true;
  /** Seconds left, or a short word for a sign at its corner; asked each second. */
  left?: () => number | string;
  /** A number in a small bubble. */
  count?: () => number;
  /** Text that says what it is good for, when it comes. */
  says?: number;
  /** What can be played there today and wasn't yet, in a few words; empty if nothing. */
  news?: () => string;
}

/** A button of the main screen. */
export interface MainButton {
  way: Way;
  /** Its red dot. */
  note?: () => boolean;
  isShown?: () => boolean;
  /** Letters or lines that wait, as a number on it. */
  unread?: () => number;
  /** Whether a bubble beside it calls the player. */
  calls?: () => boolean;
  /** What it leads to costs less these days. */
  bargain?: () => boolean;
  /** What is said beside it after a tap, renewed each second until it is empty. */
  says?: () => string;
}

/** A building of the city. */
export interface Building {
  way: Way;
  /** Its red dot, where something can wait to be taken. */
  note?: () => boolean;
  /** Crossed swords above it. */
  fights?: () => boolean;
  /** Whether a day on which it gives more still does: today's fights may be over. */
  earns?: () => boolean;
}
