import { Image } from '../../engine/image';
import { button, group, image, label, list, scroller } from '../../engine/kit';
import type { Label, Looks } from '../../engine/label';
import { column, isRow, type Layout, row, tile } from '../../engine/layouts';
import type { ItemRenderer } from '../../engine/list';
import { Scroller } from '../../engine/scroller';
import { type PartProps, type PartsOfAll, type SkinNode, setProps } from '../../engine/skin';
import { Common } from '../Common';

// What skins are composed from, so that all screens look like one game. `npm run look -- kit.ranking` draws a widget with
// something in it (`src/widgets/specimens.ts` shows how each is used). Need this, take that:
//
//   a window           `Module`: its title, tabs and their panels. What a panel shows lies on `page({}, ...)`
//   a popup            `popup(...)` in the skin of a `Dialog`: small, middle or large. What was gained: `band(...)`
//     a question       `Alert`; rules: `RulePanel`; how many: `ShopUsePanel`, `BuyTimesPanel`; where from: `GetFromPanel`
//     to choose        `Picker` one of a list, `ManyPicker` several, `ChooseRolePanel` a hero
//     to look at       `BagPop` a bag of its own, `TotalsPop` sums of attributes, `Reveal` a hero who has become more
//   a row of a list    `card(...)` in the skin of a `ListRenderer`; `ClaimRow` asks and gives, `RankRow` ranks, `ShopRow` sells
//   a grid             `grid(4)` lays out a list, `share(4, k)` gives one place; `GoodsCard` sells
//   a tab strip        a `Module` has its own, also for tabs of other features (hook `tabs`); in panels `tabStrip(...)`
//   a hero stage       `heroStand(...)` below a `heroStrip(...)`; stars alone: `starRow(...)`
//   a value            `valueBox(...)`, `stepLine(...)`: now, and what the next step makes of it; its cost: `costCell(...)`
//   a price            `costLine(...)`; on a button of kind 'price': `showPrice`; in money: `moneyPrice`; less its
//                      discount: `priceOf`; what it used to be: `oldPrice(...)`
//   a ranking          `ranking(...)`: podium, rows, own line; what the places bring: `RewardTiers`
//   fights of a day    `fightBox(...)`: what so many of them bring; a feature's own log of them: `LogPop`
//   a way somewhere    `signButton(...)`: a picture with its word; `linkButton(...)`: words alone; on a scene, with how
//                      much waits there: `sceneSign(...)`
//   a message          `ErrorCode.addLanguage(text)`; news that waits for a tap: `CornerNotice`
//   nothing to show    `quietPage(...)`: an empty place, or one that isn't open yet
//   few rows           a list on `paper(...)` shows a town below them, or what it is told: `foot: prints.camp`
//   a mark on a cell   `Tag`; the name of a list or round: `plaque`; a tab with a picture: `PictureTab`
//   a movement         comes by itself with windows, popups, tabs and rows (`core/anim/motion.ts`)
//   time left          `clockWell('time')` and `countDown(this.time, end)`
//   a name's colour    `tint(label, quality)`: by grade, legible on its ground; on scenes it lies on a `namePlate(...)`
//
// Texts that never change are ids in the skin: `label('lb', { look: 'noteOnPaper', textId: 1000160 })`. Sizes come with
// the looks: 20 notes and amounts, 24 text, 30 names and titles of popups. Looks that end in "OnPaper" are for light
// panels, the others for dark ground.

/** Size of windows and popups in their skins; on higher screens they grow. */
export const SCREEN = { width: 640, height: 1136 };

/** Room between panels and the screen's edges. */
export const MARGIN = 12;
/** Room between a panel's edge and what lies on it. */
export const PADDING = 16;
/** Room between rows and between cards. */
export const GAP = 8;

/** What frames a window: its panels lie below the header and above the tabs, or above the bottom bar where it has none. */
export const HEADER = 100;
export const BOTTOM_BAR = 116;
export const TABS = BOTTOM_BAR + 78;

/** Place and width of one of several parts side by side on paper as wide as the screen allows: `share(4, k)`. */
export const share = (parts: number, k = 0) => ({ x: PADDING + (600 / parts) * k, width: 600 / parts - 2 * GAP });
/** Layout of a list of such cards. */
export const grid = (parts: number): Layout => tile({ cnum: parts, hgap: 2 * GAP, vgap: GAP });

/**
 * Height of each of `rows` that together fill a list, whatever the screen's height; `around` is what else stands there.
 */
export const filledBy = (rows: number, around: number): number =>
  Math.floor((Common.instance.stageHeight - around + GAP) / rows) - GAP;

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

/** A panel from margin to margin; with a width alone it stands in the middle. */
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

/** Pale landscapes for the foot of a paper that has more room than rows, each for the windows that it fits. */
export const prints = {
  town: 'print_town_png',
  port: 'print_port_png',
  forge: 'print_forge_png',
  camp: 'print_camp_png',
};
/** The print at the foot of a paper without a list. */
export const footPrint = { source: prints.town, centerX: 0, bottom: 14, touchEnabled: false } as const;

/** Lists on paper fade where they go on. Those in a `paper(...)` do so by themselves. */
export const fading = { veil: 'kit_json.below' } as const;
/** Least width of lists with a print at their foot: narrower ones stand beside something. */
const WIDE = 500;
function printed(sheet: Image): Image {
  const print = (list: Scroller) => {
    if (!list.vertical) return;
    list.veil ??= fading.veil;
    if (list.width > WIDE) list.foot ??= prints.town;
  };
  // The scroller's pins give it a size once it is there.
  return sheet.on('childAdded', (part) => part instanceof Scroller && part.once('added', () => print(part)));
}

/** Light panel that carries content. */
export const paper = panel('paper', MARGIN, {}, printed);
/** The paper of a window's panel: from the header down to the tabs. It grows with the screen. */
export const page = panel('paper', MARGIN, { top: HEADER + MARGIN, bottom: TABS }, printed);
/** A lighter field on paper: a group of rows, a cost line. */
export const paperInner = panel('paperInner', PADDING);
/** Paper under a whole cell of a list: a row, a card. `this.bg.source = cards.done` tells its state. */
export const card = panel('paperInner', 0, { top: 0, bottom: 0 });
/** Grounds of a row or card: as usual; done, used up or not open yet; chosen. */
export const cards = {
  open: 'kit_json.paperInner',
  done: 'kit_json.paperDone',
  chosen: 'kit_json.paperChosen',
};
/** Warm light from edge to edge of the screen. */
export const lightBand = panel('band', 0);
/** Dark strip behind lists and on scenes. */
export const lacquer = panel('lacquer', MARGIN);
/** Quiet dark field for an amount, or for a name below a figure; 32 high. */
export const well = panel('well', PADDING);
/** Place of a label that fills what it lies on, such as a well: in its middle, and smaller if it has to be. */
export const filling = (side = 8, below = 2) =>
  ({ left: side, right: side, top: 0, bottom: below, align: 'center', verticalAlign: 'middle', fit: true }) as const;
/** What a figure says. */
export const bubble = panel('bubble', PADDING);

/** The picture behind a whole screen, in the middle of it. */
export const screenBackdrop = (source = 'uibg1_jpg') => image('imgBg', { source, centerY: 0 });

/** How far a picture reaches down behind a panel's upper edge, so that it fills the panel's round corners. */
const BEHIND = 12;
/** Place of a picture from `y` down to the upper edge of a panel. Nothing of it looks out beside the panel then. */
export const downTo = (top: number, y: number) => ({ y, height: top + BEHIND - y });
/** The frame of such a picture: `vista(downTo(SHEET, HEADER), image({ source: '216_json.street' }))`. */
export const vista = <const N extends SkinNode<any, Image>>(place: PartProps, picture: N) =>
  scroller(
    'vista',
    { left: 0, right: 0, horizontal: false, vertical: false, touchEnabled: false, touchChildren: false, ...place },
    picture,
  );

/** `ground` names the picture or field that a label lies on, for code that moves or hides both. */
type Grounded<G extends string> = PartProps & { ground?: G };
type OnGround<N extends string, G extends string> = SkinNode<Record<N, Label> & Record<G, Image>>;

type TitleProps = PartProps & { text?: string; textId?: number; source?: string };
/** A label in the middle of a picture; the place is the picture's. */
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

/** Title on the middle of a popup's upper edge. */
export const ribbonTitle = titleOn(
  'ribbon',
  76,
  { look: 'body', size: 30, left: 80, right: 80, bottom: 12 },
  { y: -32, width: 412 },
);
/** Heading of a group on paper, between two lines. */
export const heading = titleOn('heading', 34, { look: 'warningOnPaper', left: 74, right: 74, bottom: 2 });
/** The name of a list or of a round; `source: 'kit_json.plaqueBlue'` for the player's own. */
export const plaque = titleOn('plaqueRed', 44, { look: 'body', left: 36, right: 36, bottom: 2 }, { width: 230 });
/** The title of something special, or of something to come, on a band of its own. */
export const bandTitle = titleOn('paperBand', 38, { look: 'onPaper', left: 14, right: 14, bottom: 2 });
/** A name on a scene, below a picture or a figure: legible on any ground, whatever colour `tint` gives it. */
export const namePlate = titleOn('well', 30, { look: 'count', size: 20, left: 8, right: 8, bottom: 2 });
/** The name of what a whole stage shows. */
export const stageName = titleOn('well', 44, { look: 'heading', left: 16, right: 16, bottom: 3 }, { width: 240 });
/** A short line over a scene; it fades out to both sides. */
export const veil = titleOn('veil', 36, { look: 'note', left: 40, right: 40, bottom: 0 });

/** Parts a panel; pale at both ends. */
export const divider = (props: PartProps) =>
  image({ source: 'kit_json.divider', height: 14, ...(props.x === undefined && { centerX: 0 }), ...props });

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

/** A red dot, which tells that something waits behind the button or tab that it lies on. Hidden until code shows it. */
export const redDot = <const N extends string = 'note'>(name = 'note' as N, props: PartProps = {}) =>
  image(name, { source: 'kit_json.dot', right: -4, top: -4, visible: false, touchEnabled: false, ...props });

/** Words that lead somewhere, on a scene. They take taps from a little around them, too. */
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

/** A field for an amount: an icon, and the number on dark ground. */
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

/** The power of something, beside crossed swords: `powerWell('zdl', { y: 52 })`. */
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

/** Time left, beside an hourglass: `countDown(this.time, end)` lets it run. */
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

/** An arrow on the lower edge of a panel whose list goes on. */
export const moreBelow = <N extends string>(name: N, props: PartProps = {}) =>
  image(name, { source: 'kit_json.more', centerX: 0, bottom: 4, touchEnabled: false, ...props });

interface ListProps extends PartProps {
  foot?: string;
  veil?: string;
  itemRenderer?: ItemRenderer;
  layout?: Layout;
}

/** A list that scrolls the way its layout goes: `scrollList('bar', 'list', { y: 80, height: 400, layout: column() })`. */
export const scrollList = <S extends string, L extends string>(
  bar: S,
  name: L,
  { itemRenderer, layout = row(), ...props }: ListProps,
) =>
  scroller(
    bar,
    // Only paper has a picture at its foot.
    { horizontal: isRow(layout), vertical: !isRow(layout), ...(props.foot && fading), ...props },
    list(name, { itemRenderer, layout }),
  );

/** Rows from edge to edge of their paper: `rowList('bar', 'list', { top: 88, bottom: PADDING, itemRenderer: () => Row })`. */
export const rowList = <S extends string, L extends string>(bar: S, name: L, props: ListProps) =>
  scrollList(bar, name, { left: PADDING, right: PADDING, layout: column({ vgap: GAP }), ...props });

/** Parts that stay at the upper or lower edge, or in the middle, however high the screen is. */
export const atTop = <const C extends Nodes>(...children: C) =>
  group('grpTop', { left: 0, right: 0, top: 0 }, ...children);
export const atBottom = <const C extends Nodes>(height: number, ...children: C) =>
  group('grpBot', { left: 0, right: 0, bottom: 0, height }, ...children);
export const inMiddle = <const C extends Nodes>(height: number, ...children: C) =>
  group('grpMid', { left: 0, right: 0, centerY: 0, height }, ...children);
