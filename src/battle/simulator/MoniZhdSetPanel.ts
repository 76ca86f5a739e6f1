/*
 * Edits one side's line-up, on a page for heroes, for monsters or for groups. The caller puts the
 * side and its info into anNiuType of MoniZhdData before show; anNiu holds the page, and update
 * fills the controls from both. Heroes are written to the line-up as soon as they are tapped, so
 * back has to undo them, while typed numbers wait for confirm. Leaving by confirm, or undoing
 * heroes, raises update2, which the main panel listens to.
 */
import { ConfigManager } from '../../config/loading/ConfigManager';
import { MovieClip } from '../../core/anim/MovieClip';
import { Dialog } from '../../core/ui/Dialog';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { cover } from '../../core/ui/popup';
import { inMiddle, paper, SCREEN } from '../../core/ui/style';
import { closest, TAP, type Touch } from '../../engine/component';
import { button, group, image, label, list, scroller, textInput } from '../../engine/kit';
import { row, tile } from '../../engine/layouts';
import { single } from '../../engine/single';
import { each, skin, skinned } from '../../engine/skin';
import { UnitDefinition } from '../../player/hero/tables';
import type { UnitVo } from '../../player/hero/UnitVo';
import { RoleData } from '../../player/RoleData';
import { Kinds, MONSTER_PLACES, MoniZhdData } from './MoniZhdData';

/**
 * idx is compared with the page number kept in MoniZhdData, so it must match the order of the
 * pages there.
 */
export interface Page {
  idx: number;
  txt: string;
}

const MoniZhdRenderSkin = skin(
  'MoniZhdRenderSkin',
  { width: 150, height: 58 },
  button('btn', { kind: 'tab', width: 150, height: 58 }),
  button('here', { kind: 'tab', width: 150, height: 58 }),
);

/** A tab; the one whose page is shown looks chosen. */
export abstract class PageTab extends skinned(ListRenderer<Page>, MoniZhdRenderSkin) {
  /**
   * Read again at each refresh, so the list must be refreshed whenever the state behind isShown or
   * isOpen changes.
   */
  protected abstract isShown(): boolean;
  protected abstract isOpen(): boolean;

  protected refresh(): void {
    this.here.selected = true;
    this.here.visible = this.isShown();
    // The two buttons lie on top of each other and exactly one is visible. Since turn accepts only
    // btn, a tap on the shown tab does nothing.
    this.btn.visible = !this.here.visible;
    this.btn.enabled = this.isOpen();
    this.btn.text = this.here.text = this.data.txt;
  }
}

/** What a side can be made of. All its fighters are of one kind. */
class MoniZhdRender extends PageTab {
  protected isShown(): boolean {
    return this.data.idx === MoniZhdData.instance.anNiu;
  }
  protected isOpen(): boolean {
    const [, { type = Kinds.emptied }] = MoniZhdData.instance.anNiuType;
    // A negative type means that the side has no kind yet, and every page is open. Otherwise only
    // the shown page is, which keeps a side from mixing kinds.
    return type < 0 || this.isShown();
  }
}

const MoniZhdChooseRenderSkin = skin(
  'MoniZhdChooseRenderSkin',
  { width: 134, height: 190, touchChildren: false },
  image('card', { width: 134, height: 190 }),
  image('frame', { source: 'kit_json.chosen', x: -4, y: -4, width: 142, height: 198 }),
  image('quality', { x: 94, y: 2, width: 38, height: 38 }),
  image('country', { x: 2, y: 2, width: 38, height: 38 }),
  label('nameLb', { look: 'count', x: 6, y: 158, width: 122, align: 'center', fit: true }),
  image('check', { source: 'kit_json.checkOn', x: 94, y: 118, width: 34, height: 34 }),
);

/** A hero of the table, marked when in the line-up. */
export class MoniZhdChooseRender extends skinned(ListRenderer<UnitVo>, MoniZhdChooseRenderSkin) {
  get vo(): UnitVo {
    return this.data;
  }

  protected refresh(): void {
    const { pic, name, quality, country } = this.vo;
    this.card.source = `${pic}_2_png`;
    this.quality.source = `ui_q${quality}_png`;
    this.country.source = `ui_json.ui_guo${country}`;
    this.nameLb.text = name;
    this.nameLb.color = ConfigManager.instance.getColor(quality);
    this.setFight();
  }

  /**
   * Kept apart from refresh so that a changed line-up can renew the marks without setting pictures
   * and texts again.
   */
  setFight(): void {
    const simulator = MoniZhdData.instance;
    this.frame.visible = this.check.visible = simulator.isInTeam(this.vo.heroId, simulator.anNiuType[0]);
  }
}

/**
 * Four fields to a row: k = 5 is in column 1 of row 1, at x = 8 + 146 = 154 and y = 14 + 104 =
 * 118. Its input sits 28 lower, at 146.
 */
const field = (k: number) => ({ x: 8 + (k % 4) * 146, y: 14 + Math.floor(k / 4) * 104 });

const MoniZhdSetPanelSkin = skin(
  'MoniZhdSetPanelSkin',
  SCREEN,
  cover(),
  inMiddle(
    1136,
    list('tabs', { x: 34, y: 112, layout: row({ hgap: -6 }), itemRenderer: () => MoniZhdRender }),
    paper({ y: 166, height: 736 }),
    scroller(
      'bar',
      { x: 28, y: 184, width: 584, height: 700, horizontal: false },
      list('heroes', {
        x: 6,
        width: 576,
        itemRenderer: () => MoniZhdChooseRender,
        layout: tile({ cnum: 4, hgap: 12, vgap: 18 }),
      }),
    ),
    group(
      'monsters',
      { x: 28, y: 190 },
      each('mp', MONSTER_PLACES, (k) =>
        label({ look: 'noteOnPaper', ...field(k), width: 128, align: 'center', text: k + 1, touchEnabled: false }),
      ),
      each('mpLb', MONSTER_PLACES, (k) => textInput({ x: field(k).x, y: field(k).y + 28, width: 128, height: 48 })),
    ),
    group('groups', { x: 60, y: 400 }, textInput('groupID', { width: 520, height: 56, prompt: '请输入怪物组表id' })),
    button('backBtn', { kind: 'second', x: 28, y: 926, width: 184, height: 72, text: '返回' }),
    button('clearBtn', { kind: 'second', x: 228, y: 926, width: 184, height: 72, text: '清空' }),
    button('sureBtn', { x: 428, y: 926, width: 184, height: 72, text: '确定' }),
  ),
);

/** Chooses the fighters of a side: heroes, monsters by their numbers, or groups of them. */
export class MoniZhdSetPanel extends skinned(Dialog, MoniZhdSetPanelSkin) {
  static get instance(): MoniZhdSetPanel {
    return single(MoniZhdSetPanel);
  }

  protected override shade = '';

  protected override childrenCreated(): void {
    super.childrenCreated();
    const pages: Page[] = ['武 将', '怪物ID', '怪物组ID'].map((txt, idx) => ({ idx, txt }));
    this.tabs.dataProvider = pages;
    // Number 0 is a free place.
    this.heroes.dataProvider = UnitDefinition.instance.getHeroList().filter(({ heroId }) => heroId);
    this.grpMid.addChild(new MovieClip('shuye1')).position.set(627, 4);
    this.tabs.on(TAP, this.turn, this);
    this.heroes.on(TAP, this.choose, this);
    this.sureBtn.on(TAP, () => this.confirm());
    this.clearBtn.on(TAP, () => this.clear());
    this.backBtn.on(TAP, () => this.back());
    this.hear(RoleData.instance, ['update'], () => this.update());
  }

  override show(): void {
    const simulator = MoniZhdData.instance;
    const [, { type = Kinds.emptied }] = simulator.anNiuType;
    // Opens the page of the side's present kind; a side without one starts with heroes.
    simulator.anNiu = Math.max(Kinds.heroes, type);
    // Begins a new visit. Ids left from an earlier one would be taken for new heroes, and back
    // would undo them too.
    simulator.useHeroIds.length = 0;
    super.show();
    this.update();
  }

  /**
   * Index k of this array belongs to place k + 1 of the army.
   */
  private get fields() {
    return Array.from({ length: MONSTER_PLACES }, (_, k) => this[`mpLb${k}`]);
  }

  /**
   * Overwrites all the inputs from the saved line-up, so numbers typed but not confirmed are lost
   * when the page is turned or the role data change.
   */
  private update(): void {
    const simulator = MoniZhdData.instance;
    const army = simulator.armyOf(simulator.anNiuType[0]);
    const isHeroes = simulator.anNiu === Kinds.heroes;
    this.heroes.visible = this.bar.visible = isHeroes;
    this.monsters.visible = simulator.anNiu === Kinds.monsters;
    this.groups.visible = simulator.anNiu === Kinds.groups;
    this.clearBtn.visible = !isHeroes;
    const ids = Object.values(army).filter(Boolean);
    // Several ids each get a semicolon, a single one gets none: 5 and 8 become "5;8;", while 5
    // alone stays "5". Free places were filtered out before.
    const groups = ids.length > 1 ? ids.map((id) => `${id};`).join('') : ids.join('');
    this.groupID.text = simulator.anNiu === Kinds.groups ? groups : '';
    for (const [k, field] of this.fields.entries())
      field.text = simulator.anNiu === Kinds.monsters && army[k + 1] ? String(army[k + 1]) : '';
    this.tabs.dataProvider.refresh();
    // A cell may have no hero yet, and setFight needs one.
    for (const hero of this.heroes.cellsOf(MoniZhdChooseRender)) if (hero.data) hero.setFight();
  }

  private turn({ target }: Touch): void {
    const tab = closest(target, MoniZhdRender);
    const simulator = MoniZhdData.instance;
    if (!tab || target !== tab.btn || tab.data.idx === simulator.anNiu) return;
    simulator.anNiu = tab.data.idx;
    this.update();
  }

  private choose({ target }: Touch): void {
    const hero = closest(target, MoniZhdChooseRender);
    if (!hero) return;
    const simulator = MoniZhdData.instance;
    simulator.addTeam(hero.vo.heroId, simulator.anNiuType[0]);
    // Asks the line-up again instead of flipping the mark, so the mark shows what addTeam really
    // did.
    hero.setFight();
    // The first hero gives the side a kind and the last one leaving may take it away, which
    // changes the tabs that are open.
    this.tabs.dataProvider.refresh();
  }

  /** Heroes are already in their places. Monsters and groups are placed only if all entered numbers are right. */
  private confirm(): void {
    const simulator = MoniZhdData.instance;
    const [side, info] = simulator.anNiuType;
    if (simulator.anNiu === Kinds.monsters) {
      const entered = this.fields.map(({ text }) => text);
      // All fields are checked before one is written, so a wrong number leaves the line-up as it
      // was and the dialog open. Empty fields pass unchecked, but are still handed to addTeam1
      // with their place.
      if (!entered.every((text, k) => !text || simulator.panduanHero(text, 0, k + 1))) return;
      for (const [k, text] of entered.entries()) simulator.addTeam1(text, 0, side, k + 1);
    } else if (simulator.anNiu === Kinds.groups) {
      const { text } = this.groupID;
      if (text && !simulator.panduanHero(text, 1)) return;
      simulator.addTeam1(text, 1, side);
    }
    // Only heroes have growth to set, so what was stored for them must not go along with monsters
    // or groups.
    if (simulator.anNiu !== Kinds.heroes) info.ext = {};
    // Makes the main panel fill its places. useHeroIds is left filled on purpose here, since the
    // lights for new heroes are drawn from it.
    simulator.update2++;
    this.hide();
  }

  /** Removes the fighters who were added during this visit. */
  private back(): void {
    const simulator = MoniZhdData.instance;
    if (simulator.anNiu === Kinds.heroes) {
      // Calling addTeam again for a hero in the line-up takes the hero out. The loop runs over a
      // copy, because the list may change during these calls.
      for (const id of [...simulator.useHeroIds]) simulator.addTeam(id, simulator.anNiuType[0]);
      // Emptied before update2 is raised, so that no lights are shown for undone heroes.
      simulator.useHeroIds.length = 0;
      simulator.update2++;
    }
    this.hide();
  }

  private clear(): void {
    const simulator = MoniZhdData.instance;
    // Takes effect at once, without confirm, and back does not restore what was removed. The
    // dialog stays open with its fields read anew.
    simulator.useHeroIds.length = 0;
    simulator.clear(simulator.anNiuType[0]);
    this.update();
    simulator.update2++;
  }
}
