/*
 * Shows the portraits a player may use, page by page, with a large preview of the chosen one. The
 * choice lives in SingleRoleData.anNiuList, not in the popup: choose() writes it, the cells read
 * it to mark themselves, and confirm() sends it. Opening or turning a page goes through refresh(),
 * which fills the list and chooses the page's first face. A free place can't be chosen; a tap on
 * it leaves for the recruiting window.
 */
import { TuJianData } from '../../activity/handbook/TuJianData';
import { TitleDefinition } from '../../activity/targets/tables';
import { Functions } from '../../config/functions';
import { UI_ID_RECRUIT, UI_ID_SINGLEROLE } from '../../core/constants';
import { mayEnter } from '../../core/feature';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import { Dialog } from '../../core/ui/Dialog';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { popup } from '../../core/ui/popup';
import { filling, leftButton, rightButton, SCREEN, well } from '../../core/ui/style';
import { UIManager } from '../../core/ui/UIManager';
import { UIUtil } from '../../core/util/UIUtil';
import { closest, TAP, type Touch } from '../../engine/component';
import { button, group, image, label, list } from '../../engine/kit';
import { tile } from '../../engine/layouts';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { RoleData } from '../../player/RoleData';
import { frameOf, ownGlow, showGlow, tint } from '../../widgets/goods/itemCells';
import { getMovieClipStr, setHero1 } from '../../widgets/heroes/heroCells';
import { FACES, type FacePlace, Faces, type FreePlace, SingleRoleData } from './SingleRoleData';
import { SingleTouxEvent } from './SingleRoleEvents';

/**
 * Where the figure stands within its group: 276 is half of the group's width of 552. The title
 * hangs above it at the same x.
 */
const FEET = { x: 276, y: 300 };

/**
 * The number that stands for a face in pictures, comparisons and the request. For a hero it is the
 * heroId, for the player's own faces the stored number itself. A free place gives -1, which must
 * not be sent.
 */
const pictureOf = ([kind, who]: FacePlace): number =>
  kind === Faces.hero ? who.heroId : kind === Faces.own ? who : -1;

const SingleTouxRenderSkin = skin(
  'SingleTouxRenderSkin',
  { width: 100, height: 122, touchChildren: false },
  image('bg', { x: 6, y: 2, width: 88, height: 88 }),
  image('pic', { x: 6, y: 2, width: 88, height: 88 }),
  image('addBtn', { source: 'kit_json.add', x: 27, y: 23, scaleX: 0.8, scaleY: 0.8 }),
  image('select', { source: 'kit_json.selected', x: 0, y: -4, width: 100, height: 100, visible: false }),
  label('nameLb', { look: 'onPaper', size: 20, y: 94, width: 100, align: 'center', fit: true }),
);

/** A portrait that the player can choose, or a free place that leads to new heroes. */
class SingleTouxRender extends skinned(ListRenderer<FacePlace>, SingleTouxRenderSkin) {
  protected refresh(): void {
    const [kind, who] = this.data;
    // Faces without a hero count as quality 0, so the glow call below is made for them too, and a
    // reused cell doesn't depend on its former hero's quality.
    const quality = kind === Faces.hero ? who.quality : 0;
    this.addBtn.visible = kind === Faces.free;
    this.pic.visible = kind !== Faces.free;
    this.bg.source = kind === Faces.hero ? frameOf(quality) : kind === Faces.own ? 'ui_json.ui_53' : 'ui_json.ui_50';
    setHero1(this.pic, pictureOf(this.data));
    this.nameLb.text =
      kind === Faces.hero ? who.name : kind === Faces.own ? getLanguage(1003939 /* 少侠… */ + who) : '';
    // Both branches set the colour, because the list may reuse a cell that was tinted for a hero
    // before.
    if (kind === Faces.hero) tint(this.nameLb, quality);
    else this.nameLb.color = '#4a2412';
    showGlow(this, { ...ownGlow, x: 50, y: 46 }, quality);
    this.mark();
  }
  /**
   * Separate from refresh(), so that a new choice can move the selection without redrawing the
   * cells. Faces are compared by number, not by identity, so an equal pair built anew still
   * matches. Free places are ruled out first.
   */
  mark(): void {
    const chosen = SingleRoleData.instance.anNiuList;
    this.select.visible = !!chosen && this.data[0] !== Faces.free && pictureOf(this.data) === pictureOf(chosen);
  }
}

const SingleJueSePanelSkin = skin(
  'SingleJueSePanelSkin',
  SCREEN,
  popup(
    'panel',
    { height: 800, textId: 1003938 /* 更换形象 */, close: 'closeBtn' },
    image({ source: '227_json.stage', x: 16, y: 16, width: 552, height: 346, touchEnabled: false }),
    group('figure', { x: 16, y: 16, width: 552, height: 346, touchEnabled: false, touchChildren: false }),
    well(
      { x: 28, y: 314, width: 150, height: 40, touchEnabled: false },
      label('nameLb', {
        look: 'body',
        ...filling(10),
      }),
    ),
    label('mode', { look: 'noteOnPaper', y: 374, width: 584, align: 'center', textId: 1003956 /* 拥有过的英雄，… */ }),
    list('list', { x: 34, y: 408, itemRenderer: () => SingleTouxRender, layout: tile({ cnum: 5, hgap: 4, vgap: 6 }) }),
    leftButton('leftBtn', { x: -16, y: 500 }),
    rightButton('rightBtn', { x: 540, y: 500 }),
    button('btn', { centerX: 0, bottom: 28, width: 208, textId: 1003941 /* 确定 */ }),
  ),
);

/** Lets the player choose a portrait. */
export class SingleJueSePanel extends skinned(Dialog, SingleJueSePanelSkin) {
  static get instance(): SingleJueSePanel {
    return single(SingleJueSePanel);
  }

  /** Called when the player leaves for another window. Views below this one then close, too. */
  left?: () => void;

  protected override lift = 60;
  private page = 0;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.leftBtn.on(TAP, () => this.turn(-1));
    this.rightBtn.on(TAP, () => this.turn(1));
    this.btn.on(TAP, () => this.confirm());
    // One listener serves the whole list. The tap is traced to the cell around its target; between
    // the cells there is none, and the tap does nothing.
    this.list.on(TAP, ({ target }: Touch) => {
      const place = closest(target, SingleTouxRender)?.data;
      if (!place) return;
      if (place[0] === Faces.free) this.recruit();
      else this.choose(place);
    });
  }

  override show(): void {
    super.show();
    // Each opening starts on the first page, and refresh() then chooses that page's first face,
    // even if another was chosen before.
    this.page = 0;
    this.refresh();
  }

  private refresh(): void {
    const players = SingleRoleData.instance;
    const faces = players.getRole();
    this.leftBtn.visible = this.page > 0;
    this.rightBtn.visible = this.hasPage(this.page + 1);
    this.list.dataProvider = players.getDangqiangrole(faces, this.page);
    // The first face of this page: page 1 starts at index FACES. If the player has no face there,
    // the former choice stays.
    const [first] = faces.slice(this.page * FACES);
    if (first) this.choose(first);
  }

  private hasPage(page: number): boolean {
    // A page exists if at least one face lies beyond the earlier pages. With exactly FACES faces,
    // page 1 doesn't exist; with one more, it does. The handbook must also list at least FACES
    // heroes.
    return SingleRoleData.instance.getRole().length > page * FACES && TuJianData.instance.heroList.length >= FACES;
  }
  private turn(by: 1 | -1): void {
    const page = this.page + by;
    // Checked here as well as in the arrows' visibility, so the page number can't leave its range
    // whatever calls this.
    if (page < 0 || !this.hasPage(page)) return;
    this.page = page;
    this.refresh();
  }

  /**
   * The type keeps free places out, so who is a hero or a number here. The choice must be stored
   * before the cells are marked, since mark() reads it from SingleRoleData.
   */
  private choose(face: Exclude<FacePlace, FreePlace>): void {
    SingleRoleData.instance.anNiuList = face;
    for (const cell of this.list.cellsOf(SingleTouxRender)) cell.mark();
    const [kind, who] = face;
    this.nameLb.text = kind === Faces.hero ? who.name : getLanguage(1003939 /* 少侠… */ + who);
    if (kind === Faces.hero) tint(this.nameLb, who.quality);
    else this.nameLb.color = '#ffffff';
    // The figure and the title share one group under different names, so that each can be replaced
    // without the other.
    UIUtil.showMc(this.figure, `${getMovieClipStr(pictureOf(face))}_l`, { name: 'figure', ...FEET, scale: 0.44 });
    const { titleId } = RoleData.instance;
    // A titleId of 0 means no title. That case, and an id that the table doesn't know, still reach
    // the call below, so that it runs for every choice.
    const title = titleId > 0 ? TitleDefinition.instance.find(titleId)?.pic : undefined;
    UIUtil.showMcFlash(this.figure, title ?? '', { name: 'title', x: FEET.x, y: 48, scale: 0.7 });
  }

  private confirm(): void {
    // Sends the number alone and closes without waiting for an answer. Without a choice it just
    // closes.
    const face = SingleRoleData.instance.anNiuList;
    if (face) MvcEventDispatcher.dispatch(UI_ID_SINGLEROLE, new SingleTouxEvent({ num: pictureOf(face) }));
    this.hide();
  }

  /**
   * Closes from the top down: this popup first, then, through left, the views below it. The
   * recruiting window opens last, and only if the player may enter the tavern.
   */
  private recruit(): void {
    this.hide();
    this.left?.();
    if (mayEnter(Functions.tavern)) UIManager.instance.showUI(UI_ID_RECRUIT);
  }
}
