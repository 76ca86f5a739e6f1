import { WarData } from '../../battle/WarData';
import { Wars } from '../../config/wars';
import { Common } from '../../core/Common';
import { SCENE_ID_MAIN, SCENE_ID_WAR, UI_ID_VIP } from '../../core/constants';
import type { MvcEvent } from '../../core/mvc/events';
import { Main } from '../../core/startup/Main';
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { SceneManager } from '../../core/ui/SceneManager';
import {
  amount,
  BOTTOM_BAR,
  backButton,
  HEADER,
  homeButton,
  lacquer,
  paper,
  plusButton,
  SCREEN,
  screenBackdrop,
  scrollList,
} from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { UIManager } from '../../core/ui/UIManager';
import { AutoUtil } from '../../core/util/AutoUtil';
import { assign } from '../../engine/assign';
import type { Button } from '../../engine/button';
import { closest, TAP, TOUCH_BEGIN, type Touch } from '../../engine/component';
import { button, group, image, tile } from '../../engine/kit';
import type { ItemRenderer } from '../../engine/list';
import { each, part, skin, skinned } from '../../engine/skin';
import type { HeroVo } from '../../player/hero/HeroVo';
import { LAST_FRONT, LAST_RESERVE } from '../../player/lineUp/rules';
import { RoleData } from '../../player/RoleData';
import { FigureBoard } from '../../widgets/heroes/FigureBoard';
import { RoleCountryPanel } from '../../widgets/heroes/RoleCountryPanel';
import { RoleTip } from '../../widgets/heroes/RoleTip';
import { visit } from '../../widgets/visit';
import { ask } from './MiJingCommands';
import { type HeroState, MiJingData, OWN } from './MiJingData';
import {
  MiJingHeroEndEvent,
  MiJingHeroEndEvent1,
  MiJingHeroEvent,
  MiJingHeroEvent1,
  MiJingHeroThEvent,
  MiJingHeroThEvent1,
} from './MiJingEvents';
import { MiJingRolePic, MiJingRolePic1, MiJingRolePic2 } from './MiJingRoleCells';
import { MiJingRoleDifPanel } from './MiJingRoleDifPanel';

/** Scale of the squad's places. They are arranged as in the line-up, but smaller, to leave room for the roster. */
const FIELD_SCALE = 0.76;
const FIELD = { x: 20, top: 150 };
const PLACE_DISTANCE = 172;
function placeOf(k: number): { x: number; y: number } {
  if (k < 3) return { x: 560, y: 60 + k * PLACE_DISTANCE };
  return k < LAST_FRONT ? { x: 316, y: (k - 3) * PLACE_DISTANCE } : { x: 72, y: (k - LAST_FRONT) * PLACE_DISTANCE };
}

/** Height of the roster. Half a row at its foot shows that it scrolls. A higher screen shows one more row. */
const ROSTER = 258;
const ROW_HEIGHT = 144;
const COUNTRY_TABS = 6;

const MiJingRolePanelSkin = skin(
  'MiJingRolePanelSkin',
  SCREEN,
  screenBackdrop('263_bg1_jpg'),
  group(
    'field',
    { x: FIELD.x, y: FIELD.top, scaleX: FIELD_SCALE, scaleY: FIELD_SCALE },
    image({
      source: 'kit_json.lacquer',
      x: 50,
      y: -66,
      width: 232,
      height: 4 * PLACE_DISTANCE + 6,
      alpha: 0.35,
      touchEnabled: false,
    }),
    each('place', LAST_RESERVE, (k) => part(MiJingRolePic1)(placeOf(k))),
  ),
  paper(
    'roster',
    { bottom: BOTTOM_BAR + 90, height: ROSTER },
    scrollList('bar', 'list', {
      x: 14,
      top: 32,
      width: 592,
      bottom: 12,
      layout: tile({ cnum: 5, hgap: 8, vgap: 8, padding: { left: 8, top: 8 } }),
    }),
    lacquer(
      'tabs',
      { left: 10, right: 10, y: -44, height: 66 },
      each('img', COUNTRY_TABS, (k) =>
        button('img', { kind: 'word', x: 10 + k * 96, y: 9, width: 92, icon: k ? `ui_json.ui_guo${k}` : undefined }),
      ),
    ),
  ),
  // “查看敌情”
  button('difBtn', { x: 20, bottom: BOTTOM_BAR + 12, width: 160, height: 68, kind: 'second', textId: 1007755 }),
  button('btn', { centerX: 0, bottom: BOTTOM_BAR + 8, width: 248, height: 76, textId: 1007738 /* 出征 */ }),
  // “国家加成”
  button('countryBtn', { right: 20, bottom: BOTTOM_BAR + 12, width: 160, height: 68, kind: 'second', textId: 1001222 }),
  image({ source: 'kit_json.header', width: 640, height: HEADER }),
  backButton('backBtn', { x: 14, y: 16 }),
  image({ source: 'wz_json.60' /* 秘境 */, x: 82, y: 20, scaleX: 0.85, scaleY: 0.85, touchEnabled: false }),
  amount('gold', { x: 268, y: 30, width: 126, icon: 'gold_png' }),
  plusButton('addBtn', { x: 390, y: 26 }),
  group('group1', { x: 444, y: 30 }, amount('copper', { width: 120, icon: 'dragon_coin_png' })),
  homeButton('exitBtn', { x: 568, y: 16 }),
);
/**
 * With this many heroes in front, a hero can't be dragged there from the reserve. A tap in the roster can still add one
 * more, as in the line-up.
 */
const MOST_BY_DRAG = 5;
/** Milliseconds that a player must press a hero to see the details. */
const LONG_PRESS = 1200;

/** Base of both panels in which the player chooses heroes for a fight, and their places. */
abstract class SquadPanel extends skinned(UIPanel, MiJingRolePanelSkin) {
  /**
   * The field that is true while the panel is open, and the counters that rise when the squad has arrived or changed.
   */
  protected abstract readonly openField: 'topUpdate' | 'topUpdate1';
  protected abstract readonly told: readonly ('roleUpdate' | 'roleUpdate1' | 'roleUpdate2' | 'roleUpdate3')[];
  protected abstract readonly cell: ItemRenderer;
  /** Number of tabs, including the one for all countries. */
  protected countries = COUNTRY_TABS;

  private board!: FigureBoard<MiJingRolePic1>;
  private places: MiJingRolePic1[] = [];
  private country = 0;
  private isLong = false;

  protected abstract ask(): MvcEvent;
  protected abstract post(hero: number, place: number): MvcEvent;
  protected abstract withdraw(hero: number): MvcEvent;
  protected abstract get squad(): HeroVo[];
  protected abstract stateOf(hero: HeroVo): HeroState | undefined;
  protected abstract heroAt(place: number): HeroVo | undefined;
  protected abstract heroesOf(country: number): HeroVo[];
  /** Code of the message if no more heroes can join. 0 if one can. */
  protected abstract get fullness(): number;
  /** Code of the message if a figure can't move from one place to another. 0 if it can. */
  protected abstract refusalOf(from: MiJingRolePic1, to: MiJingRolePic1): number;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.places = Array.from({ length: LAST_RESERVE }, (_, k) => this[`place${k}`]);
    for (const [k, place] of this.places.entries()) {
      place.front = k + 1;
      // Places further back are drawn first, so that their figures don't cover the names in front.
      this.field.setChildIndex(place, 1);
    }
    this.board = new FigureBoard(this.field, this.places, (from, to) => this.move(from, to));
    this.bar.bars = false;
    this.list.itemRenderer = this.cell;
    this.addBtn.visible = Main.showGold;
    this.group1.visible = !Main.isDAV;
    for (const [k, tab] of this.tabButtons.entries()) {
      tab.visible = k < this.countries;
      tab.on(TAP, () => this.choose(k));
    }
    this.img0.textId = 1007757 /* 全部 */;
    this.watch(MiJingData.instance, this.told, () => this.fill());
    this.display(RoleData.instance, ['gold', 'dragon_coin'], this.showMoney);
    this.listen();
  }

  private listen(): void {
    this.field.on(TAP, ({ target }: Touch) => {
      const hero = closest(target, MiJingRolePic1)?.vo;
      if (hero) ask(this.withdraw(hero.id));
    });
    this.list.on(TOUCH_BEGIN, () => {
      this.isLong = false;
      this.after(LONG_PRESS, () => (this.isLong = true), 'long');
    });
    this.list.on(TAP, ({ target }: Touch) => {
      const hero = closest(target, MiJingRolePic)?.data;
      if (hero) this.tapped(hero);
    });
    this.difBtn.on(TAP, () => MiJingRoleDifPanel.instance.show());
    this.countryBtn.on(TAP, () => RoleCountryPanel.instance.show());
    this.btn.on(TAP, this.fight, this);
    this.backBtn.on(TAP, this.leave, this);
    this.addBtn.on(TAP, () => visit(`1,${UI_ID_VIP},0`));
    this.exitBtn.on(TAP, () => {
      this.leave();
      UIManager.instance.hideAll();
      RoleData.instance.autoFight = false;
      SceneManager.instance.showScene(SCENE_ID_MAIN);
    });
  }

  override show(): void {
    this.choose(0);
    super.show();
    ask(this.ask());
  }

  override onResizePanel(): void {
    super.onResizePanel();
    const more = Common.instance.stageHeight - SCREEN.height;
    const isHigh = more >= ROW_HEIGHT;
    this.roster.height = ROSTER + (isHigh ? ROW_HEIGHT : 0);
    this.field.y = FIELD.top + (more - (isHigh ? ROW_HEIGHT : 0)) / 2;
  }

  private get tabButtons(): Button[] {
    return Array.from({ length: COUNTRY_TABS }, (_, k) => this[`img${k}`]);
  }

  private choose(country: number): void {
    this.country = country;
    for (const [k, tab] of this.tabButtons.entries()) tab.selected = k === country;
    this.fill();
  }

  private fill(): void {
    this.list.dataProvider = this.heroesOf(this.country);
    this.board.fill(this.places.map(({ front }) => this.heroAt(front)));
  }

  private showMoney(): void {
    const { gold, dragon_coin } = RoleData.instance;
    this.gold.text = AutoUtil.getNumberStr(gold);
    this.copper.text = AutoUtil.getNumberStr(dragon_coin);
  }

  /** A tap on a hero in the roster lets the hero join or leave. A long press shows the hero's details. */
  private tapped(hero: HeroVo): void {
    const state = this.stateOf(hero);
    if (this.isLong) RoleTip.instance.show(hero);
    else if (!state) return;
    else if (state.hp <= 0) ErrorCode.addCode(Codes.heroFallen);
    else if (state.pos > 0) ask(this.withdraw(hero.id));
    else if (this.fullness) ErrorCode.addCode(this.fullness);
    else ask(this.post(hero.id, 0));
  }

  private move(from: MiJingRolePic1, to: MiJingRolePic1): boolean {
    const refusal = this.refusalOf(from, to);
    if (refusal) ErrorCode.addCode(refusal);
    else ask(this.post(from.vo!.id, to.front));
    return !refusal;
  }

  protected get inFront(): number {
    return this.places.filter(({ front, vo }) => front <= LAST_FRONT && vo).length;
  }

  private fight(): void {
    if (!this.squad.length) {
      ErrorCode.addCode(Codes.lastInFront);
      return;
    }
    const realm = MiJingData.instance;
    this.leave();
    realm.type = OWN;
    assign(WarData.instance, { warType: Wars.realm, warMode: realm.posID });
    SceneManager.instance.showScene(SCENE_ID_WAR);
  }

  private leave(): void {
    MiJingData.instance[this.openField] = false;
  }
}

/** The panel for the squad of up to eleven heroes. */
export class MiJingRolePanel extends SquadPanel {
  protected readonly openField = 'topUpdate';
  protected readonly told = ['roleUpdate', 'roleUpdate2'] as const;
  protected readonly cell = () => MiJingRolePic;

  protected ask = () => new MiJingHeroEvent();
  protected post = (num: number, num1: number) => new MiJingHeroThEvent({ num, num1 });
  protected withdraw = (num: number) => new MiJingHeroEndEvent({ num });
  protected get squad(): HeroVo[] {
    return MiJingData.instance.heroList;
  }
  protected stateOf = ({ id }: HeroVo) => MiJingData.instance.allheroList[id];
  protected heroAt = (place: number) => MiJingData.instance.getFightUnit(place);
  protected heroesOf = (country: number) => MiJingData.instance.getHeros(country);

  protected get fullness(): number {
    return this.squad.length < LAST_RESERVE ? 0 : Codes.squadFull;
  }
  /** If enough heroes stand in front, a hero from the reserve can only change places with one of them. */
  protected refusalOf(from: MiJingRolePic1, to: MiJingRolePic1): number {
    const isMore = from.front > LAST_FRONT && to.front <= LAST_FRONT && !to.vo;
    return isMore && this.inFront >= MOST_BY_DRAG ? Codes.frontFull : 0;
  }
}

/** The panel for a single hero. */
export class MiJingRolePanel1 extends SquadPanel {
  protected readonly openField = 'topUpdate1';
  protected readonly told = ['roleUpdate1', 'roleUpdate3'] as const;
  protected readonly cell = () => MiJingRolePic2;
  protected override countries = COUNTRY_TABS - 1;

  protected ask = () => new MiJingHeroEvent1();
  protected post = (num: number, num1: number) => new MiJingHeroThEvent1({ num, num1 });
  protected withdraw = (num: number) => new MiJingHeroEndEvent1({ num });
  protected get squad(): HeroVo[] {
    return MiJingData.instance.heroList1;
  }
  protected stateOf = ({ id }: HeroVo) => MiJingData.instance.allheroList1[id];
  protected heroAt = (place: number) => MiJingData.instance.getFightUnit1(place);
  protected heroesOf = (country: number) => MiJingData.instance.getHeros1(country);

  protected get fullness(): number {
    return this.squad.length ? Codes.oneOnly : 0;
  }
  protected refusalOf = (_: MiJingRolePic1, to: MiJingRolePic1) => (to.front > LAST_FRONT ? Codes.squadFull : 0);
}
