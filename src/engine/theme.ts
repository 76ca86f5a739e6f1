/** Looks of the kit's parts. They are read from "default_thm_json" in the pack before the first screen. */
export interface Theme {
  /** Name under which the pack's font is loaded. */
  font: string;
  texts: Record<TextLook, TextStyle>;
  buttons: Record<ButtonKind, ButtonLook>;
  /** Picture of the lock on buttons that lead to something that isn't open yet. */
  lock: string;
  checkBox: { on: string; off: string };
  /** Pictures of progress bars: the track, and the fill for each colour. */
  progress: { track: string; fills: Record<ProgressColor, string> };
  input: { picture: string; text: TextLook; prompt: TextLook };
  scrollThumb: string;
}

/** Text styles. Those that end in "OnPaper" are for light panels, the others for dark ground and pictures. */
export type TextLook =
  | 'title'
  | 'brushed'
  | 'heading'
  | 'body'
  | 'note'
  | 'value'
  | 'gain'
  | 'warning'
  | 'count'
  | 'headingOnPaper'
  | 'onPaper'
  | 'noteOnPaper'
  | 'gainOnPaper'
  | 'warningOnPaper'
  | 'button'
  | 'tab'
  | 'tabSelected';

/** Whether a text style is for light panels. */
export const isForPaper = (look: TextLook): boolean => /onPaper$/i.test(look);

export interface TextStyle {
  size: number;
  /** Such as "#fff7e0". */
  color: string;
  /** Colour of the outline. */
  stroke: string;
  strokeWidth: number;
  bold: boolean;
  /** Font that is tried before the usual one. */
  font?: string;
}

/**
 * main: the most important button of a view. claim: takes something that is ready. second: any other button. pay: costs
 * money. price: costs what its icon shows. tab: hangs below its panel. word: one of several on a dark strip. plain:
 * shows only its icon.
 */
export type ButtonKind = 'main' | 'claim' | 'second' | 'pay' | 'price' | 'tab' | 'word' | 'plain';

/** Keys of a button's pictures. States without a picture show `up`. */
export interface ButtonLook {
  up?: string;
  down?: string;
  disabled?: string;
  selected?: string;
  text: TextLook;
  selectedText?: TextLook;
  /** Size of the button if the skin doesn't give one. */
  size: [width: number, height: number];
}

export type ProgressColor = 'gold' | 'green' | 'blue' | 'red';

/**
 * The theme in use. It is empty until the pack's theme is loaded. Until then, texts are plain and buttons have no
 * pictures.
 */
export const theme: Partial<Theme> = {};
