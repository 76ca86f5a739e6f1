import { Image } from '../../engine/image';
import { button, group, image, label, list, scroller } from '../../engine/kit';
import type { Label, Looks } from '../../engine/label';
import { column, isRow, type Layout, row, tile } from '../../engine/layouts';
import type { ItemRenderer } from '../../engine/list';
import { Scroller } from '../../engine/scroller';
import { type PartProps, type PartsOfAll, type SkinNode, setProps } from '../../engine/skin';
import { Common } from '../Common';

// The parts for skins, which make all screens look like one game. Find what you need on the left, and use the part on the
// right:
//
//   a window           `Module` with a title, tabs and their panels. A panel's content lies on `page({}, ...)`
//   a popup            `popup(...)` in the skin of a `Dialog`: small, middle or large. For new rewards: `band(...)`
//     a question       `Alert`; rules: `RulePanel`; an amount: `ShopUsePanel`, `BuyTimesPanel`; sources: `GetFromPanel`
//     a choice         `Picker` for one of a list, `ManyPicker` for several, `ChooseRolePanel` for a hero
//     to look at       `BagPop` for a small bag, `TotalsPop` for sums of attributes, `Reveal` for a hero who has grown
//   a row of a list    `card(...)` in the skin of a `ListRenderer`; tasks: `ClaimRow`, ranks: `RankRow`, goods: `ShopRow`
//   a grid             `grid(4)` as a list's layout, `share(4, k)` for a single place; for goods `GoodsCard`
//   a tab strip        every `Module` has one, also for tabs of other features (hook `tabs`); in panels `tabStrip(...)`
//   a hero stage       `heroStand(...)` below a `heroStrip(...)`; only stars: `starRow(...)`
//   a value            `valueBox(...)`; the value before and after a step: `stepLine(...)`; the cost: `costCell(...)`
//   a price            `costLine(...)`; on a button of kind 'price': `showPrice`, and `dropPrice` to remove it; in
//                      money: `moneyPrice`; with the discount taken off: `priceOf`; the old price: `oldPrice(...)`
//   a ranking          `ranking(...)` with podium, rows and the player's own line; rewards by rank: `RewardTiers`
//   fights of a day    `fightBox(...)` for the reward after a number of fights; the log of a feature's fights: `LogPop`
//   a way somewhere    `signButton(...)`, a picture with a word; `linkButton(...)`, only words; `sceneSign(...)`, on a
//                      scene and with the number of things that wait there
//   a message          `ErrorCode.addLanguage(text)`; news that waits for a tap: `CornerNotice`
//   nothing to show    `quietPage(...)` for an empty place, or one that isn't open yet
//   few rows           a list on `paper(...)` shows a town below its rows; another picture: `foot: prints.camp`
//   a mark on a cell   `Tag`; the name of a list or round: `plaque`; a tab with a picture: `PictureTab`
//   a movement         windows, popups, tabs and rows move by themselves (`core/anim/motion.ts`)
//   time left          `clockWell('time')` and `countDown(this.time, end)`
//   a name's colour    `tint(label, quality)`: by grade, legible on its ground; on scenes it lies on a `namePlate(...)`
//
// Texts that never change are ids in the skin: `label('lb', { look: 'noteOnPaper', textId: 1000160 })`. Sizes come with
// the looks: 20 notes and amounts, 24 text, 30 names and titles of popups. Looks that end in "OnPaper" are for light
// panels, the others for dark ground.

/** Size of windows and popups in their skins. On higher screens they grow. */
export const SCREEN = { width: 640, height: 1136 };

/** Pixels between panels and the screen's edges. */
export const MARGIN = 12;
/** Pixels between a panel's edge and its content. */
export const PADDING = 16;
/** Pixels between rows and between cards. */
export const GAP = 8;

/** Heights of the bars around a window. Its panels lie below the header, and above the tabs or the bottom bar. */
export const HEADER = 100;
export const BOTTOM_BAR = 116;
export const TABS = BOTTOM_BAR + 78;

/** Place and width of one of several equal parts, side by side on a paper: `share(4, k)`. */
export const share = (parts: number, k = 0) => ({ x: PADDING + (600 / parts) * k, width: 600 / parts - 2 * GAP });
/** Layout of a list whose cells are as wide as the parts of `share`. */
export const grid = (parts: number): Layout => tile({ cnum: parts, hgap: 2 * GAP, vgap: GAP });

/**
 * Height of a row, if `rows` of them should fill a list on a screen of any height. `around` is the height of everything
 * else on the screen.
 */
export const filledBy = (rows: number, around: number): number =>
  Math.floor((Common.instance.stageHeight - around + GAP) / rows) - GAP;

type Nodes = readonly SkinNode<any>[];

/**
 * Describes a stretching picture with other parts on it: `paper({ y: 232, height: 420 }, label('nameLb'))`. A name can
 * come first.
 */
interface Panel {
  <const C extends Nodes>(props: PartProps, ...children: C): SkinNode<PartsOfAll<C>, Image>;
  <N extends string, const C extends Nodes>(
    name: N,
    props?: PartProps,
    ...children: C
  ): SkinNode<Record<N, Image> & PartsOfAll<C>, Image>;
}

/**
 * Makes the function for one kind of panel. Without a place, a panel reaches from margin to margin. If it has only a
 * width, it is centred.
 */
function panel(picture: string, margin: number, usual: PartProps = {}, made = (panel: Image) => panel): Panel {
  const describe = (first: string | PartProps, ...rest: any[]): SkinNode<any, Image> => {
    const name = typeof first === 'string' ? first : undefined;
    const [props = {}, ...children] = (name ? rest : [first, ...rest]) as [PartProps, ...SkinNode[]];
    const isPlaced = [props.x, props.left, props.right, props.centerX].some((place) => place !== undefined);
    const place = props.width === undefined ? { left: margin, right: margin } : { centerX: 0 };
    const source = `kit_json.${picture}`;
    return {
      name,
      children,
      make: () => made(setProps(new Image(), { source, ...usual, ...(!isPlaced && place), ...props })),
    };
  };
  return describe as Panel;
}

/** Pale landscapes for the foot of a paper whose rows leave room. Each fits certain windows. */
export const prints = {
  town: 'print_town_png',
  port: 'print_port_png',
  forge: 'print_forge_png',
  camp: 'print_camp_png',
};
/** The landscape at the foot of a paper without a list. */
export const footPrint = { source: prints.town, centerX: 0, bottom: 14, touchEnabled: false } as const;

/** Lets a list fade at its lower edge while more rows follow. Lists on `paper(...)` have this already. */
export const fading = { veil: 'kit_json.below' } as const;
/** Least width of lists with a landscape at their foot. Narrower lists stand beside something else. */
const WIDE = 500;
function printed(sheet: Image): Image {
  const print = (list: Scroller) => {
    if (!list.vertical) return;
    list.veil ??= fading.veil;
    if (list.width > WIDE) list.foot ??= prints.town;
  };
  // The scroller gets its size from its pins, after it is added.
  return sheet.on('childAdded', (part) => part instanceof Scroller && part.once('added', () => print(part)));
}

/** A light panel for content. */
export const paper = panel('paper', MARGIN, {}, printed);
/** The paper of a window's panel, from the header down to the tabs. It grows with the screen. */
export const page = panel('paper', MARGIN, { top: HEADER + MARGIN, bottom: TABS }, printed);
/** A lighter field on paper, for example for a group of rows or for costs. */
export const paperInner = panel('paperInner', PADDING);
/** The ground of a whole cell in a list. `this.bg.source = cards.done` shows its state. */
export const card = panel('paperInner', 0, { top: 0, bottom: 0 });
/** Grounds for the states of a cell. `done` is also for cells that are used up or not open yet. */
export const cards = {
  open: 'kit_json.paperInner',
  done: 'kit_json.paperDone',
  chosen: 'kit_json.paperChosen',
};
/** A bright band across the whole screen. */
export const lightBand = panel('band', 0);
/** A dark strip behind lists and on scenes. */
export const lacquer = panel('lacquer', MARGIN);
/** A dark field for an amount, or for a name below a figure. It is 32 pixels high. */
export const well = panel('well', PADDING);
/** Place of a label that fills its parent, such as a well. The text is centred and shrinks if it is too long. */
export const filling = (side = 8, below = 2) =>
  ({ left: side, right: side, top: 0, bottom: below, align: 'center', verticalAlign: 'middle', fit: true }) as const;
/** A speech bubble. */
export const bubble = panel('bubble', PADDING);

/** The background of a whole screen. */
export const screenBackdrop = (source = 'uibg1_jpg') => image('imgBg', { source, centerY: 0 });

/** Pixels that a picture reaches down behind a panel, so that it also fills the panel's round corners. */
const BEHIND = 12;
/** Place of a picture that reaches from `y` down to a panel whose upper edge is at `top`. */
export const downTo = (top: number, y: number) => ({ y, height: top + BEHIND - y });
/** The frame of a picture behind a panel: `vista(downTo(SHEET, HEADER), image({ source: '216_json.street' }))`. */
export const vista = <const N extends SkinNode<any, Image>>(place: PartProps, picture: N) =>
  scroller(
    'vista',
    { left: 0, right: 0, horizontal: false, vertical: false, touchEnabled: false, touchChildren: false, ...place },
    picture,
  );

/** `ground` is the name of the picture below a label, if code moves or hides both. */
type Grounded<G extends string> = PartProps & { ground?: G };
type OnGround<N extends string, G extends string> = SkinNode<Record<N, Label> & Record<G, Image>>;

type TitleProps = PartProps & { text?: string; textId?: number; source?: string };
/** Makes the function that describes a label in the middle of a picture. The label's place is that of the picture. */
function titleOn(picture: string, height: number, looks: Partial<Looks> & PartProps, place: PartProps = {}) {
  function describe(props: TitleProps): SkinNode;
  function describe<N extends string, G extends string = never>(
    name: N,
    props?: TitleProps & Grounded<G>,
  ): OnGround<N, G>;
  function describe(first: string | TitleProps, second: TitleProps & Grounded<string> = {}): SkinNode<any> {
    const { text, textId, ground, ...props }: typeof second = typeof first === 'string' ? second : first;
    const line = { ...looks, text, textId, top: 0, align: 'center', verticalAlign: 'middle', fit: true } as const;
    const title = typeof first === 'string' ? label(first, line) : label(line);
    const placed = { height, touchEnabled: false, ...place, ...props } as PartProps;
    const onPicture = panel(picture, PADDING);
    return ground ? onPicture(ground, placed, title) : onPicture(placed, title);
  }
  return describe;
}

/** The title at a popup's upper edge. */
export const ribbonTitle = titleOn(
  'ribbon',
  76,
  { look: 'body', size: 30, left: 80, right: 80, bottom: 12 },
  { y: -32, width: 412 },
);
/** The heading of a group on paper, between two lines. */
export const heading = titleOn('heading', 34, { look: 'warningOnPaper', left: 74, right: 74, bottom: 2 });
/** The name of a list or round. With `source: 'kit_json.plaqueBlue'` it is for the player's own list or round. */
export const plaque = titleOn('plaqueRed', 44, { look: 'body', left: 36, right: 36, bottom: 2 }, { width: 230 });
/** The title of something special or of something that will come, on its own band. */
export const bandTitle = titleOn('paperBand', 38, { look: 'onPaper', left: 14, right: 14, bottom: 2 });
/** A name below a picture or figure on a scene. It is easy to read on any ground, in every colour of `tint`. */
export const namePlate = titleOn('well', 30, { look: 'count', size: 20, left: 8, right: 8, bottom: 2 });
/** The name of what a whole stage shows. */
export const stageName = titleOn('well', 44, { look: 'heading', left: 16, right: 16, bottom: 3 }, { width: 240 });
/** A short line over a scene. Its ground fades out to both sides. */
export const veil = titleOn('veil', 36, { look: 'note', left: 40, right: 40, bottom: 0 });

/** A line that divides a panel. It is pale at both ends. */
export const divider = (props: PartProps) =>
  image({ source: 'kit_json.divider', height: 14, ...(props.x === undefined && { centerX: 0 }), ...props });

/** A round button with a sign. */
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

/** A red dot, which says that something waits behind a button or tab. It is hidden until code shows it. */
export const redDot = <const N extends string = 'note'>(name = 'note' as N, props: PartProps = {}) =>
  image(name, { source: 'kit_json.dot', right: -4, top: -4, visible: false, touchEnabled: false, ...props });

/** An underlined text on a scene that leads somewhere. It also takes taps close to it. */
export const wayLabel = <N extends string>(name: N, { textId, ...place }: PartProps & { textId: number }) =>
  well(
    name,
    { height: 34, ...place },
    label({ look: 'value', size: 20, underline: true, textId, ...filling(10), top: -12, bottom: -10 }),
  );

const wellWith = (ground: string | undefined, place: PartProps, ...parts: Nodes): SkinNode<any> => {
  const props = { touchEnabled: false, ...place };
  return ground ? well(ground, props, ...parts) : well(props, ...parts);
};

/** A dark field with an icon and an amount. */
export const amount = <N extends string, I extends string = never, G extends string = never>(
  name: N,
  { icon, iconName, ground, ...place }: Grounded<G> & { icon?: string; iconName?: I },
): OnGround<N, I | G> => {
  const picture = { source: icon, x: -8, y: -6, width: 44, height: 44, touchEnabled: false };
  const number = { look: 'count', size: 20, left: 38, right: 12, top: 0, bottom: 0, fit: true } as const;
  return wellWith(
    ground,
    { width: 134, height: 32, ...place },
    iconName ? image(iconName, picture) : image(picture),
    label(name, { ...number, align: 'right', verticalAlign: 'middle' }),
  );
};

/** A field for the power of something, beside crossed swords: `powerWell('zdl', { y: 52 })`. */
export const powerWell = <N extends string, G extends string = never>(
  name: N,
  { ground, ...place }: Grounded<G> = {},
): OnGround<N, G> =>
  wellWith(
    ground,
    { width: 188, height: 40, ...place },
    image({ source: 'ui_json.ui_7', x: 12, y: 3 }),
    label(name, { look: 'heading', size: 24, ...filling(16), left: 48 }),
  );

/** A field for the time that is left, beside an hourglass. `countDown(this.time, end)` starts it. */
export const clockWell = <N extends string, G extends string = never>(
  name: N,
  { ground, ...place }: Grounded<G> = {},
): OnGround<N, G> =>
  wellWith(
    ground,
    { width: 150, height: 34, ...place },
    image({ source: 'kit_json.hourglass', x: 6, y: 4, width: 26, height: 26 }),
    label(name, { look: 'gain', size: 20, left: 36, right: 10, top: 0, bottom: 0, verticalAlign: 'middle', fit: true }),
  );

/** An arrow at the lower edge of a panel, which shows that the list goes on. */
export const moreBelow = <N extends string>(name: N, props: PartProps = {}) =>
  image(name, { source: 'kit_json.more', centerX: 0, bottom: 4, touchEnabled: false, ...props });

interface ListProps extends PartProps {
  foot?: string;
  veil?: string;
  itemRenderer?: ItemRenderer;
  layout?: Layout;
}

/**
 * A list that scrolls in the direction of its layout: `scrollList('bar', 'list', { y: 80, height: 400, layout: column()
 * })`.
 */
export const scrollList = <S extends string, L extends string>(
  bar: S,
  name: L,
  { itemRenderer, layout = row(), ...props }: ListProps,
) =>
  scroller(
    bar,
    // Lists with a picture at their foot lie on paper, so they also fade.
    { horizontal: isRow(layout), vertical: !isRow(layout), ...(props.foot && fading), ...props },
    list(name, { itemRenderer, layout }),
  );

/**
 * A list of rows as wide as the paper: `rowList('bar', 'list', { top: 88, bottom: PADDING, itemRenderer: () => Row })`.
 */
export const rowList = <S extends string, L extends string>(bar: S, name: L, props: ListProps) =>
  scrollList(bar, name, { left: PADDING, right: PADDING, layout: column({ vgap: GAP }), ...props });

/** Groups that stay at the upper edge, at the lower edge or in the middle of a screen of any height. */
export const atTop = <const C extends Nodes>(...children: C) =>
  group('grpTop', { left: 0, right: 0, top: 0 }, ...children);
export const atBottom = <const C extends Nodes>(height: number, ...children: C) =>
  group('grpBot', { left: 0, right: 0, bottom: 0, height }, ...children);
export const inMiddle = <const C extends Nodes>(height: number, ...children: C) =>
  group('grpMid', { left: 0, right: 0, centerY: 0, height }, ...children);
