/** How the kit's own parts look: read from the pack's "default_thm_json" before the first screen. */
export interface Theme {
  /** Family that the pack's font answers for. */
  font: string;
  texts: Record<TextLook, TextStyle>;
  buttons: Record<ButtonKind, ButtonLook>;
  /** The word on buttons that cost nothing. */
  free: string;
  /** Stands on buttons that lead to what isn't open yet. */
  lock: string;
  checkBox: { on: string; off: string };
  /** Fills by colour; each lies in the same track. */
  progress: { track: string; fills: Record<ProgressColor, string> };
  input: { picture: string; text: TextLook; prompt: TextLook };
  scrollThumb: string;
}

/** Looks ending in "OnPaper" are for light panels, the others for dark ground and pictures. */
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

/** Whether a look is for light panels. */
export const isForPaper = (look: TextLook): boolean => /onPaper$/i.test(look);

export interface TextStyle {
  size: number;
  /** Such as "#fff7e0". */
  color: string;
  /** Outline; its width is what shows outside the letters, 0 for none. */
  stroke: string;
  strokeWidth: number;
  bold: boolean;
  /** Family that goes before the usual one, where it has the letters. */
  font?: string;
}

/**
 * main: the one thing to do here; claim: take what is ready; second: everything else; pay: costs money; price: costs what
 * its icon shows; tab: hangs below its panel; word: one of several on a dark strip; plain: no looks but its icon.
 */
export type ButtonKind = 'main' | 'claim' | 'second' | 'pay' | 'price' | 'tab' | 'word' | 'plain';

/** Pictures by resource key; a state without its own picture shows `up`. */
export interface ButtonLook {
  up?: string;
  down?: string;
  disabled?: string;
  selected?: string;
  text: TextLook;
  selectedText?: TextLook;
  /** Size where the skin gives none. */
  size: [width: number, height: number];
}

export type ProgressColor = 'gold' | 'green' | 'blue' | 'red';

/** The theme in use. Start-up fills it from the pack; until then texts are plain and buttons bare. */
export const theme: Partial<Theme> = {};
