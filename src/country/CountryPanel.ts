/*
 * Shows the valley screen: buildings that work as doors, figures of people, pins for happenings, a
 * server plate and an embedded CountryPanel1 beneath the top bar. The state lives in the
 * singletons CountryData, CountryWarData and HongDianData; their events run small redraw methods,
 * so a change of time doesn't assign the pins anew. Taps lead outward: a visit to another window,
 * a panel for a happening, or a sign-in request. Call show on entry and reset on leaving, since
 * reset also hides the embedded panel and puts it back in its place.
 */
import { Functions } from '../config/functions';
import {
  SCENE_ID_HOME,
  UI_ID_COUNTRY_DATING,
  UI_ID_COUNTRY_SHOP,
  UI_ID_COUNTRY_TRIAL,
  UI_ID_COUNTRY_WAR,
} from '../core/constants';
import { isOpen, mayEnter } from '../core/feature';
import { MvcEventDispatcher } from '../core/mvc/events';
import { HongDianData } from '../core/redDots/HongDianData';
import { Codes } from '../core/text/codes';
import { ErrorCode } from '../core/text/ErrorCode';
import { SceneManager } from '../core/ui/SceneManager';
import { filling, inMiddle, redDot, SCREEN, well } from '../core/ui/style';
import { UIComponent } from '../core/ui/UIComponent';
import { UIUtil } from '../core/util/UIUtil';
import type { Button } from '../engine/button';
import { TAP } from '../engine/component';
import { area, button, image, label } from '../engine/kit';
import { each, skin, skinned } from '../engine/skin';
import { LoginData } from '../login/LoginData';
import { RoleData } from '../player/RoleData';
import { RulePanel } from '../widgets/dialogs/RulePanel';
import { TopUi1Module } from '../widgets/TopUi1Module';
import { visit } from '../widgets/visit';
import { CountryData, type Happening } from './CountryData';
import { CountryEvent1Panel } from './CountryEvent1Panel';
import { CountryEvent2Panel } from './CountryEvent2Panel';
import { type CountryEventRender, eventPin } from './CountryEventRender';
import { CountryQiandRwEvent } from './CountryEvents';
import { CountryPanel1 } from './CountryPanel1';
import { QUESTION } from './rules';
import { CountryWarData } from './war/CountryWarData';

/** Places where something can happen. */
const places = [
  [122, 764],
  [262, 290],
  [292, 764],
  [166, 640],
  [413, 484],
  [458, 764],
  [520, 594],
];

/** The guard who greets players, and four people of the country. */
const GREETER = { res: 'hero1107', x: 536, y: 388, scale: 0.5 };
const people = [
  { res: 'hero1071', x: 256, y: 718, scale: 0.6 },
  { res: 'hero1052', x: 312, y: 724, scale: 0.6 },
  { res: 'hero1010', x: 160, y: 590, scale: 0.5 },
  { res: 'hero1036', x: 560, y: 800, scale: 0.5 },
];

const door = { kind: 'plain' } as const;

/**
 * The each call creates icon0 to icon6, one pin for each of the seven entries in places. The pins
 * getter builds the same names, so the count has to come from places in both spots.
 */
const CountryPanelSkin = skin(
  'CountryPanelSkin',
  { ...SCREEN, touchThrough: true },
  image('bg', { source: '6_bg_jpg', centerX: 0, centerY: 0, touchEnabled: false }),
  inMiddle(
    1136,
    button('countryGZhBtn', { ...door, x: 198, y: 408 }, redDot('hallDot', { right: 28, top: 156 })),
    button('countryPVPBtn', { ...door, x: 9, y: 306 }, redDot('warDot', { right: 24, top: 116 })),
    button('countryTestBtn', { ...door, x: 9, y: 460 }, redDot('trialDot', { right: 24, top: 116 })),
    button('shopBtn', { ...door, x: 9, y: 612 }, redDot('shopDot', { right: 24, top: 116 })),
    area('greeter', { x: 476, y: 280, width: 120, height: 190 }),
    image({ source: '6_json.greeter', x: 481, y: 430, touchEnabled: false }),
    redDot('giftDot', { right: 44, top: 422 }),
    each('icon', places.length, (k) => eventPin({ x: places[k][0], y: places[k][1] })),
  ),
  well(
    'serverPlate',
    { x: 14, y: 282, width: 150, height: 32, touchEnabled: false },
    label('serverLb', {
      look: 'note',
      ...filling(),
    }),
  ),
  button('ruleBtn', {
    kind: 'second',
    x: 170,
    y: 276,
    width: 84,
    height: 46,
    textSize: 20,
    textId: 1002202 /* 规则 */,
  }),
);

/** The valley of the country, with its buildings, its people and its happenings. */
export class CountryPanel extends skinned(UIComponent, CountryPanelSkin) {
  private readonly topUi = new TopUi1Module();
  private readonly panel = new CountryPanel1();

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.addChild(this.panel, this.topUi);
    this.topUi.title.source = 'wz_json.50' /* 国家 */;
    const [country, war] = [CountryData.instance, CountryWarData.instance];
    for (const { res, ...place } of people) UIUtil.showMc(this.grpMid, res, place);
    // The pins go in after the people, which puts them later in the child order, so a figure
    // doesn't cover a happening.
    this.grpMid.addChild(...this.pins);
    this.display(country, ['update', 'eventupdate'], this.showEvents);
    this.watch(country, ['timeUpdate'], this.showTimes);
    this.display(country, ['update', 'devote', 'trailUpdate'], this.showNotes);
    this.display(war, ['stageChange', 'seqNum', 'like'], this.showNotes);
    this.display(HongDianData.instance, ['update'], this.showNotes);
    this.countryGZhBtn.on(TAP, () => visit(`1,${UI_ID_COUNTRY_DATING},0`));
    this.countryPVPBtn.on(TAP, () => mayEnter(Functions.countryWar) && visit(`1,${UI_ID_COUNTRY_WAR},0`));
    this.shopBtn.on(TAP, () => mayEnter(Functions.countryShop) && visit(`1,${UI_ID_COUNTRY_SHOP},0`));
    this.countryTestBtn.on(TAP, () => {
      // checkTime runs only if mayEnter has let the player through, so a locked trial doesn't
      // reach the time check.
      if (mayEnter(Functions.countryTrial) && country.checkTime()) visit(`1,${UI_ID_COUNTRY_TRIAL},0`);
    });
    this.greeter.on(TAP, () => this.signIn());
    this.ruleBtn.on(TAP, () => RulePanel.instance.show(1005055 /* 一 国家由全服的… */, 7));
    // The data is read at the tap, not at set-up, because the happenings change over time; a pin
    // without one ignores the tap.
    for (const pin of this.pins) pin.on(TAP, () => pin.data && this.enter(pin.data));
  }

  private get pins(): CountryEventRender[] {
    return places.map((_, k) => this[`icon${k}`]);
  }

  override show(): void {
    this.showServer();
    super.show();
    this.countryPVPBtn.locked = !isOpen(Functions.countryWar);
    this.shopBtn.locked = !isOpen(Functions.countryShop);
    this.countryTestBtn.locked = !isOpen(Functions.countryTrial);
    this.panel.show();
  }

  /** Called when the player leaves the valley for another scene. */
  reset(): void {
    this.rest();
    this.panel.hide();
    // Takes the index of topUi rather than the end of the child list, where the panel would cover
    // the bar.
    this.addChildAt(this.panel, this.getChildIndex(this.topUi));
  }

  /** The arrow leads back to the city. */
  override hide(): void {
    // This doesn't call super.hide: the change of scene is what takes the player out, and
    // autoFight is switched off before that.
    RoleData.instance.autoFight = false;
    SceneManager.instance.showScene(SCENE_ID_HOME);
  }

  private showServer(): void {
    const login = LoginData.instance;
    // The server named by msid comes first; if the login data doesn't know it, the current one
    // stands in. With neither, the plate is hidden and the label receives no name.
    const server = login.getServer(CountryData.instance.msid) ?? login.curVo;
    this.serverPlate.visible = !!server;
    this.serverLb.text = server && `S${server.id} ${server.name}`;
  }

  private showEvents(): void {
    // The index in places is also the position given to getInfo, so reordering places would move
    // happenings to other spots.
    for (const [pos, pin] of this.pins.entries()) pin.data = CountryData.instance.getInfo(pos);
  }

  private showTimes(): void {
    for (const pin of this.pins) if (pin.data) pin.showTime();
  }

  private showNotes(): void {
    const [country, war] = [CountryData.instance, CountryWarData.instance];
    // Each row ties a door to its picture, the feature that opens it and its reason for a red dot.
    // With countryWar closed, the war door uses '6_json.warOff', and its dot stays hidden even if
    // war.note is true.
    const doors: [door: Button, picture: string, gate: number, note: boolean][] = [
      [this.countryGZhBtn, 'hall', Functions.country, country.setNote1() || country.setNote3()],
      [this.countryPVPBtn, 'war', Functions.countryWar, war.note || war.isFought],
      [this.countryTestBtn, 'trial', Functions.countryTrial, country.trial.note],
      [this.shopBtn, 'shop', Functions.countryShop, country.shopNote],
    ];
    // Same order as the rows above, since the loop pairs the two lists by k.
    const notes = [this.hallDot, this.warDot, this.trialDot, this.shopDot];
    for (const [k, [door, picture, gate, note]] of doors.entries()) {
      door.up = `6_json.${picture}${isOpen(gate) ? '' : 'Off'}`;
      notes[k].visible = isOpen(gate) && note;
    }
    // Until isKnown is set, an empty qiandaoRW could just mean that no data has come, so no gift
    // is announced before that.
    const isDue = country.isKnown && !country.qiandaoRW;
    this.giftDot.visible = isDue;
    const { res, ...place } = GREETER;
    // The guard at the gate waves while there is something to take.
    UIUtil.showMc(this.grpMid, res, { ...place, name: 'qiandao', index: 0 })?.gotoAndPlay(
      isDue ? 'gongji' : 'daiji',
      0,
      0,
    );
  }

  private signIn(): void {
    // A claim only sends a request here. giftDot and the guard change when a later data event runs
    // showNotes.
    if (CountryData.instance.qiandaoRW) ErrorCode.addCode(Codes.claimed);
    else MvcEventDispatcher.dispatch(UI_ID_COUNTRY_DATING, new CountryQiandRwEvent());
  }

  private enter(happening: Happening): void {
    if (happening.type === QUESTION) CountryEvent1Panel.instance.show(happening);
    else CountryEvent2Panel.instance.show(happening);
  }
}
