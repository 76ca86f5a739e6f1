import type { Button } from '../../engine/button';
import { Image } from '../../engine/image';
import { button, group, image, label, list, scroller } from '../../engine/kit';
import type { Label, Looks } from '../../engine/label';
import { type Layout, row } from '../../engine/layouts';
import type { ItemRenderer } from '../../engine/list';
import { type PartProps, type PartsOfAll, type SkinNode, setProps } from '../../engine/skin';

// What skins are composed from, so that all of them look like one game. Texts take their looks from the theme:
// `look: 'onPaper'` and its like on light panels, the others on dark ground.

/** Between panels and the screen's edges. */
export const MARGIN = 12;
/** Between a panel's edge and what lies on it. */
export const PADDING = 20;

/** What frames a window: its panels lie below the header and above the tabs, or above the bottom bar where it has none. */
export const HEADER = 100;
export const BOTTOM_BAR = 116;
export const TABS = BOTTOM_BAR + 68;

type Nodes = readonly SkinNode<any>[];

/** A stretching picture with other parts on it: `paper({ y: 232, height: 420 }, label('nameLb'))`, with or without a name. */
interface Panel {
  <const C extends Nodes>(props: PartProps, ...children: C): SkinNode<PartsOfAll<C>, Image>;
  <N extends string, const C extends Nodes>(
    name: N,
    props?: PartProps,
    ...children: C
  ): SkinNode<Record<N, Image> & PartsOfAll<C>, Image>;
}

/** It reaches from margin to margin; with a width alone it stands in the middle. */
function panel(picture: string, margin: number): Panel {
  const describe = (first: string | PartProps, ...rest: any[]): SkinNode<any, Image> => {
    const name = typeof first === 'string' ? first : undefined;
    const [props = {}, ...children] = (name ? rest : [first, ...rest]) as [PartProps, ...SkinNode[]];
    const isPlaced = [props.x, props.left, props.right, props.centerX].some((place) => place !== undefined);
    const place = props.width === undefined ? { left: margin, right: margin } : { centerX: 0 };
    const source = `kit_json.${picture}`;
    return { name, children, make: () => setProps(new Image(), { source, ...(!isPlaced && place), ...props }) };
  };
  return describe as Panel;
}

/** Light panel that carries content. */
export const paper = panel('paper', MARGIN);
/** A lighter field on paper: a row, a group of rows, a cost line. */
export const paperInner = panel('paperInner', PADDING);
/** Dark strip behind lists and on scenes. */
export const lacquer = panel('lacquer', MARGIN);
/** Quiet dark field for an amount, or for a name below a figure; 32 high. */
export const well = panel('well', PADDING);
/** What a figure says. */
export const bubble = panel('bubble', PADDING);

/** The shade behind a popup; a tap on it closes the popup. It stands out over the screen, for popups that are lifted. */
export const cover = <const N extends string = 'bg1'>(name = 'bg1' as N) =>
  image(name, { source: 'kit_json.shade', left: 0, right: 0, top: -100, bottom: -100 });

/** The picture behind a whole screen, in the middle of it. */
export const screenBackdrop = (source = 'uibg1_jpg') => image('imgBg', { source, centerY: 0 });

interface FrameProps<T, B> extends PartProps {
  width: number;
  height: number;
  /** Name of the title's label. */
  title?: T;
  /** The title, where it never changes. */
  text?: string;
  /** Name of the button in the corner. */
  close?: B;
}

/** Paper with its title on a ribbon and a button to close it; in the middle of the screen unless the skin says where. */
export function popupFrame<N extends string, const C extends Nodes, T extends string = never, B extends string = never>(
  name: N,
  { title, text, close, ...props }: FrameProps<T, B>,
  ...children: C
): SkinNode<Record<N, Image> & Record<T, Label> & Record<B, Button> & PartsOfAll<C>, Image> {
  const { width, y, top, bottom } = props;
  const isPlaced = [y, top, bottom].some((place) => place !== undefined);
  const extras: SkinNode<any>[] = [];
  const ribbon = { y: -36, width: Math.min(380, width - 120), text };
  if (title || text) extras.push(title ? ribbonTitle(title, ribbon) : ribbonTitle(ribbon));
  if (close) extras.push(closeButton(close, { x: width - 44, y: -14 }));
  return paper(name, { ...(!isPlaced && { centerY: 0 }), ...props }, ...children, ...extras) as SkinNode<any, Image>;
}

type TitleProps = PartProps & { text?: string };
/** A label in the middle of a picture; the place is the picture's. */
function titleOn(picture: string, height: number, looks: Partial<Looks> & PartProps) {
  function describe(props: TitleProps): SkinNode;
  function describe<N extends string>(name: N, props?: TitleProps): SkinNode<Record<N, Label>>;
  function describe(first: string | TitleProps, second: TitleProps = {}): SkinNode<any> {
    const { text, ...props } = typeof first === 'string' ? second : first;
    const line = { ...looks, text, top: 0, align: 'center', verticalAlign: 'middle', fit: true } as const;
    const title = typeof first === 'string' ? label(first, line) : label(line);
    return panel(picture, PADDING)({ height, touchEnabled: false, ...props }, title);
  }
  return describe;
}

/** Title over the upper edge of a popup. */
export const ribbonTitle = titleOn('ribbon', 72, { look: 'title', size: 30, left: 60, right: 60, bottom: 8 });
/** Heading of a group on paper. */
export const bandTitle = titleOn('paperBand', 38, { look: 'body', left: 24, right: 24, bottom: 2 });
/** A short line over a scene; it fades out to both sides. */
export const veil = titleOn('veil', 36, { look: 'note', left: 40, right: 40, bottom: 0 });

/** Parts a panel; pale at both ends. */
export const divider = (props: PartProps) =>
  image({ source: 'kit_json.divider', height: 14, ...(props.x === undefined && { centerX: 0 }), ...props });

/** Below the frame that it lies in: how to close the popup. */
export const closeHint = <N extends string>(name: N, props: PartProps = {}) =>
  label(name, { look: 'note', left: 0, right: 0, bottom: -38, align: 'center', touchEnabled: false, ...props });

/** A round button with a sign on it. */
const sign =
  (picture: string) =>
  <N extends string, const C extends Nodes>(name: N, props: PartProps = {}, ...children: C) =>
    button(name, { kind: 'plain', up: `kit_json.${picture}`, ...props }, ...children);

export const backButton = sign('back');
export const homeButton = sign('home');
export const closeButton = sign('close');
export const helpButton = sign('help');
export const plusButton = sign('plus');
export const minusButton = sign('minus');
export const leftButton = sign('left');
export const rightButton = sign('right');

/** Something is waiting behind the button or tab that it lies on. Hidden until code shows it. */
export const redDot = <const N extends string = 'note'>(name = 'note' as N, props: PartProps = {}) =>
  image(name, { source: 'kit_json.dot', right: -4, top: -4, visible: false, touchEnabled: false, ...props });

/** How much there is of something: its icon and the number in a dark field. */
export const amount = <N extends string, I extends string = never>(
  name: N,
  { icon, iconName, ...props }: PartProps & { icon?: string; iconName?: I },
): SkinNode<Record<N, Label> & Record<I, Image>> => {
  const picture = { source: icon, x: -8, y: -6, width: 44, height: 44, touchEnabled: false };
  const number = { look: 'count', size: 20, left: 38, right: 12, top: 0, bottom: 0, fit: true } as const;
  return well(
    { width: 134, height: 32, touchEnabled: false, ...props },
    iconName ? image(iconName, picture) : image(picture),
    label(name, { ...number, align: 'right', verticalAlign: 'middle' }),
  ) as SkinNode<any>;
};

interface ListProps extends PartProps {
  itemRenderer?: ItemRenderer;
  layout?: Layout;
}

/** A list that scrolls the way its layout goes: `scrollList('bar', 'list', { y: 80, height: 400, layout: column() })`. */
export const scrollList = <S extends string, L extends string>(
  bar: S,
  name: L,
  { itemRenderer, layout = row(), ...props }: ListProps,
) =>
  scroller(bar, { horizontal: !layout.type, vertical: !!layout.type, ...props }, list(name, { itemRenderer, layout }));

/** Parts that stay at the upper or lower edge, or in the middle, however high the screen is. */
export const atTop = <const C extends Nodes>(...children: C) =>
  group('grpTop', { left: 0, right: 0, top: 0 }, ...children);
export const atBottom = <const C extends Nodes>(height: number, ...children: C) =>
  group('grpBot', { left: 0, right: 0, bottom: 0, height }, ...children);
export const inMiddle = <const C extends Nodes>(height: number, ...children: C) =>
  group('grpMid', { left: 0, right: 0, centerY: 0, height }, ...children);
