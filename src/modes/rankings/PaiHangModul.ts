/*
 * Draws the rankings window, with a scrolling strip of tabs at the bottom and one panel that
 * serves whichever board is chosen. Opening the window or tapping a tab goes through `ask`, which
 * records the board and dispatches a request. The panel is filled later, when PaiHangData raises
 * `update`, and only if its board is still the one asked for last. A finished worship arrives as
 * `moBaiupdate`, which shows the reward and moves on to a board that still waits for one. The
 * field `board` ties tabs, requests and replies together.
 */
import { fly } from '../../config/showGain';
import { UI_ID_RANK } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { BOTTOM_BAR, redDot, SCREEN, scrollList, veil } from '../../core/ui/style';
import { closest, TAP, type Touch } from '../../engine/component';
import { button, image } from '../../engine/kit';
import { row } from '../../engine/layouts';
import { skin, skinned } from '../../engine/skin';
import { RoleData } from '../../player/RoleData';
import { Module } from '../../widgets/Module';
import { BOARDS, PaiHangData } from './PaiHangData';
import { PaiHangEvent } from './PaiHangEvents';
import { PaiHangPanel } from './PaiHangPanel';
import { Rankings } from './rules';
import { PaiHangDefinition } from './tables';

const TAB_WIDTH = 98;
const PETS_NAME = 1003527 /* 灵宠 */;

const PaiHangRenderSkin = skin(
  'PaiHangRenderSkin',
  { width: TAB_WIDTH, height: 64, touchChildren: false },
  button('btn', { kind: 'tab', width: TAB_WIDTH, height: 64 }),
  redDot('pic', { right: 2, top: 0 }),
);

/** The tab of a ranking. It has a red dot until the player has worshipped the first player today. */
class PaiHangRender extends skinned(ListRenderer<number>, PaiHangRenderSkin) {
  protected refresh(): void {
    // The text ids follow the board numbers, so board 8 reads 1003508. Only the pets have a name
    // with an id of its own.
    this.btn.textId = this.data === Rankings.pets ? PETS_NAME : 1003500 /* 战力… */ + this.data;
    // A cell doesn't know which board is open, so it starts unselected until `markTabs` goes
    // through the cells.
    this.show(false);
  }

  show(isChosen: boolean): void {
    this.btn.selected = isChosen;
    this.pic.visible = !PaiHangData.instance.getBool(this.data);
  }
}

const PaiHangModulSkin = skin(
  'PaiHangModulSkin',
  SCREEN,
  image('hall', { source: '223_bg_jpg', centerX: 0, centerY: 0, touchEnabled: false }),
  veil('zonesLb', { ground: 'zonesGround', y: 106, width: 420, centerX: 0 }),
  scrollList('bar', 'list', {
    x: 12,
    bottom: BOTTOM_BAR + 22,
    width: 616,
    height: 64,
    itemRenderer: () => PaiHangRender,
    layout: row({ hgap: 0 }),
  }),
);

/** The rankings of the game server. */
export class PaiHangModul extends skinned(Module, PaiHangModulSkin) {
  override title = 'wz_json.12' /* 排行 */;
  private readonly panel = new PaiHangPanel();
  override PanelList = [this.panel];
  private board = 1;

  protected override childrenCreated(): void {
    super.childrenCreated();
    const rankings = PaiHangData.instance;
    this.bar.bars = false;
    this.tabList.visible = false;
    this.list.on(TAP, ({ target }: Touch) => {
      const board = closest(target, PaiHangRender)?.data;
      // Board numbers start at 1, so this test rejects only taps that hit no tab. The open board
      // isn't asked for again.
      if (board && board !== this.board) this.ask(board);
    });
    this.watch(rankings, ['update'], this.update);
    this.watch(rankings, ['moBaiupdate'], this.giveThanks);
    this.watch(RoleData.instance, ['updateInfo'], this.markTabs);
  }

  override showPanel(): void {
    super.showPanel(0, 2);
    const rankings = PaiHangData.instance;
    this.list.dataProvider = [...BOARDS];
    MvcEventDispatcher.dispatch(UI_ID_RANK, new PaiHangEvent({ num: Rankings.level, bool: false }));
    // `id` holds a requested board counted one lower, so 7 opens board 8, and 0 means that no
    // board was requested. It is cleared below so that it counts for one opening only.
    this.ask(rankings.id ? rankings.id + 1 : rankings.getNum());
    rankings.id = 0;
  }

  private ask(board: number): void {
    this.board = board;
    // The tabs change before the request goes out, so a tap shows at once and doesn't wait for the
    // data.
    this.markTabs();
    MvcEventDispatcher.dispatch(UI_ID_RANK, new PaiHangEvent({ num: board, bool: true }));
  }

  /** Scrolls to the tab of the present ranking. */
  private markTabs(): void {
    // Scrolls only as far as needed. Tab 8 ends at 98 * 8 = 784, so a bar 616 wide must scroll to
    // at least 168. Tab 3 starts at 196, so a bar scrolled to 300 goes back to 196. A tab in full
    // view moves nothing.
    const end = TAB_WIDTH * this.board - this.bar.width;
    if (end > this.bar.scrollH) this.bar.scrollH = end;
    if (TAB_WIDTH * (this.board - 1) < this.bar.scrollH) this.bar.scrollH = TAB_WIDTH * (this.board - 1);
    for (const tab of this.list.cellsOf(PaiHangRender)) tab.show(tab.data === this.board);
  }

  private update(): void {
    const { board, zoneRange } = PaiHangData.instance;
    // The player has opened another ranking meanwhile.
    if (board !== this.board) return;
    // A range such as "3;8" gives both ends. Without a semicolon `last` is undefined, and the
    // label stays empty.
    const [first, last] = zoneRange.split(';');
    const isLadder = this.board === Rankings.ladder;
    this.zonesGround.visible = isLadder;
    this.zonesLb.text = isLadder && last ? getLanguage(1003528 /* {0}服至{1}… */, first, last) : '';
    this.panel.showBoard(this.board);
  }

  /** Shows the reward for the worship, and goes on to the next ranking that waits for it. */
  private giveThanks(): void {
    const rankings = PaiHangData.instance;
    fly(PaiHangDefinition.instance.getVo(rankings.reward).reward);
    this.panel.showWorship();
    // The search starts from the first board, so the next one may lie before the present one. Once
    // none is left, only the tabs are marked again, which updates their red dots.
    const next = BOARDS.find((board) => !rankings.getBool(board));
    if (next) this.ask(next);
    else this.markTabs();
  }
}
