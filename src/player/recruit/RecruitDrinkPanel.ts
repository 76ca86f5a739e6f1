import { ConfigDefinition } from '../../config/loading/ConfigDefinition';
import { ConfigManager } from '../../config/loading/ConfigManager';
import type { RecruitVo } from '../../config/tables/heroGrowth';
import { ItemDefinition } from '../../config/tables/ItemDefinition';
import { ShopDefinition } from '../../config/tables/shops';
import { UnitDefinition } from '../../config/tables/UnitDefinition';
import { EffectUtil } from '../../core/anim/EffectUtil';
import { UI_ID_RECRUIT, UI_ID_TUJIAN } from '../../core/constants';
import { tellFeatures } from '../../core/feature';
import { BindUtil } from '../../core/mvc/data';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { TimeUtil } from '../../core/time/TimeUtil';
import { amount, BOTTOM_BAR, bubble, HEADER, lacquer, paper, scrollList, well } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { UIUtil } from '../../core/util/UIUtil';
import { closest, TAP, type Touch } from '../../engine/component';
import { button, group, image, label, progressBar, richLabel, row, scroller } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { PromptPanel } from '../../widgets/bag/PromptPanel';
import { Alert } from '../../widgets/dialogs/Alert';
import { GetFromPanel } from '../../widgets/dialogs/GetFromPanel';
import { ShopUsePanel } from '../../widgets/dialogs/ShopUsePanel';
import { RolePic1 } from '../../widgets/heroCells';
import { iconOf } from '../../widgets/itemCells';
import { RoleTip } from '../../widgets/RoleTip';
import { visit } from '../../widgets/visit';
import { BagData } from '../bag/BagData';
import type { HeroVo } from '../hero/HeroVo';
import { WAYS } from './looks';
import { LIQUEUR, PER_BOTTLE, RecruitData } from './RecruitData';
import { RecruitDrinkEvent, RecruitHeroEvent, RecruitHeroInfoEvent, RecruitRefreshEvent } from './RecruitEvents';
import { RecruitViewPanel } from './RecruitViewPanel';

/** The counter, behind which the guest stands. */
const COUNTER = 232;

export const RecruitDrinkPanelSkin = skin(
  'RecruitDrinkPanelSkin',
  { width: 640, height: 1136 },
  scroller(
    'bar1',
    { left: 0, right: 0, bottom: BOTTOM_BAR + WAYS + COUNTER - 90, height: 780, horizontal: false, vertical: false },
    group('group1', { width: 640, height: 780 }),
  ),
  group(
    'grpTop',
    { left: 0, right: 0, top: HEADER, height: 300 },
    lacquer(
      { y: 8, height: 146 },
      label('lb0', { look: 'note', x: 16, y: 8 }),
      richLabel('timeLb', { look: 'note', size: 18, x: 316, y: 10, width: 286, align: 'right', fit: true }),
      scrollList('bar2', 'list', {
        x: 16,
        y: 31,
        width: 584,
        height: 112,
        layout: row({ hgap: 5, padding: { left: 12, top: 11 } }),
        itemRenderer: () => RolePic1,
      }),
    ),
    image('quality', { x: 18, y: 166, width: 72, height: 72, touchEnabled: false }),
    image('country', { x: 96, y: 178, touchEnabled: false }),
    label('nameLb', { look: 'heading', size: 30, x: 152, y: 184, width: 200, fit: true }),
    button('viewBtn', { x: 492, y: 164, width: 136, height: 58, kind: 'second' }),
    button('tujianBtn', { x: 492, y: 228, width: 136, height: 58, kind: 'second' }),
  ),
  group(
    'grpBot',
    { left: 0, right: 0, bottom: BOTTOM_BAR + WAYS, height: 500 },
    bubble(
      'dialogGroup',
      { x: 350, y: 0, width: 278, height: 96, visible: false },
      label('dialogLb', {
        look: 'onPaper',
        size: 20,
        x: 16,
        y: 12,
        width: 246,
        height: 50,
        align: 'center',
        verticalAlign: 'middle',
      }),
    ),
    paper(
      { y: 500 - COUNTER, height: COUNTER - 4 },
      progressBar('bar', { x: 20, y: 20, width: 317, height: 30 }),
      richLabel('rate1', { look: 'onPaper', x: 350, y: 22, width: 244, align: 'right', fit: true }),
      image('pic', { source: 'ui_json.ui_55', x: 20, y: 66, width: 64, height: 64 }),
      well(
        { x: 88, y: 70, width: 232, height: 56 },
        label('count', { look: 'value', x: 14, y: 4, width: 204, fit: true }),
        richLabel('noteLb', { look: 'note', size: 18, x: 14, y: 30, width: 204, fit: true }),
      ),
      button('refreshBtn', { x: 416, y: 66, width: 180, height: 60, kind: 'second' }),
      amount('gold', { x: 334, y: 80, width: 80, icon: 'gold_png' }),
      button('drinkBtn', { x: 70, y: 146, width: 200, kind: 'claim' }),
      button('recruitBtn', { x: 346, y: 146, width: 200 }),
    ),
  ),
  image('selectPic', { source: 'kit_json.selected', width: 114, height: 112, visible: false, touchEnabled: false }),
);

const OFFER = 900005;
const KNOWN = 100113;
const UNKNOWN = 100114;
const SAYINGS = 1002938;
const FEET = { x: 320, y: 750 };
const CHEST = 500;
const PINK = '#F773FF';

/** The tavern: guests whom the player gets to know over a drink, and then asks to come along. */
export class RecruitDrinkPanel extends skinned(UIPanel, RecruitDrinkPanelSkin) {
  /** The chosen guest, and the hero of the table that it is. */
  private vo?: RecruitVo;
  private hvo?: HeroVo;
  /** How likely the guest comes along, 0 to 1. */
  private rate = 0;

  protected override childrenCreated(): void {
    super.childrenCreated();
    const texts = { tujianBtn: 1006200, lb0: 1002912, drinkBtn: 1002917, recruitBtn: 1002945, refreshBtn: 1002915 };
    for (const [name, id] of Object.entries(texts)) this[name as keyof typeof texts].text = getLanguage(id);
    this.viewBtn.text = getLanguage(1002918);
    this.gold.text = ConfigDefinition.instance.getValueById(78);
    this.pic.source = iconOf(ItemDefinition.instance.getVo(LIQUEUR));
    this.list.dataProvider = RecruitData.instance.heros;
    this.listen();
    this.watchList.push(
      BindUtil.bindSetter(this.showGuests, RecruitData.instance, 'heroUpdate', this, true),
      BindUtil.bindSetter(this.showChange, RecruitData.instance, 'drinkChange', this),
      BindUtil.bindSetter(this.showLiqueur, BagData.instance, 'update', this, true),
    );
  }

  private listen(): void {
    this.list.on(TAP, ({ target }: Touch) => {
      const guest: RecruitVo | undefined = closest(target, RolePic1)?.data as RecruitVo | undefined;
      if (guest && guest.intimacy >= 0) this.showRole(guest);
    });
    this.drinkBtn.on(TAP, this.drink, this);
    this.recruitBtn.on(TAP, this.recruit, this);
    this.refreshBtn.on(TAP, this.refresh, this);
    this.viewBtn.on(TAP, () => RecruitViewPanel.instance.show(1));
    this.tujianBtn.on(TAP, () => visit(`1,${UI_ID_TUJIAN},0`));
    this.pic.on(TAP, () => {
      const { guide, name } = ItemDefinition.instance.getVo(LIQUEUR);
      GetFromPanel.instance.show(guide, name);
    });
  }

  override show(): void {
    super.show();
    for (const group of [106, 114]) tellFeatures('guideStep', group, 1);
    MvcEventDispatcher.dispatch(UI_ID_RECRUIT, new RecruitHeroInfoEvent());
    this.showTime();
    this.tick(() => this.showTime());
  }

  private showTime(): void {
    const time = RecruitData.instance.list[1]?.time ?? 0;
    this.timeLb.markup = time > 0 ? getLanguage(1002910, `<font color="#00FF48">${TimeUtil.format(time)}</font>`) : '';
  }

  private showGuests(): void {
    this.selectPic.removeFromParent();
    this.list.dataProvider.refresh();
    this.showFirstRole();
  }

  /** The first who isn't recruited yet; if all are, the best of them, with whom there is nothing left to do. */
  private showFirstRole(): void {
    const { heros } = RecruitData.instance;
    const guest = heros.find(({ intimacy }) => intimacy >= 0) ?? heros[0];
    if (guest) this.showRole(guest);
    else this.drinkBtn.enabled = this.recruitBtn.enabled = false;
  }

  private showRole(guest: RecruitVo): void {
    this.vo = guest;
    this.hvo = UnitDefinition.instance.getHero(guest.heroId);
    const { name, quality, country, pic } = this.hvo;
    this.mark(guest);
    const figure = UIUtil.showMc(this.group1, `${pic}_l`, { name: 'model', ...FEET, scale: 0.7, index: 0 });
    if (figure && !figure.touchEnabled) {
      figure.touchEnabled = true;
      figure.on(TAP, () => this.hvo && RoleTip.instance.show(this.hvo));
    }
    this.nameLb.text = name;
    this.nameLb.color = ConfigManager.instance.getColor(quality);
    this.country.source = `ui_json.ui_guo${country}`;
    this.quality.source = `ui_q${quality}_png`;
    this.showRate(guest);
    this.drinkBtn.enabled = this.recruitBtn.enabled = guest.intimacy >= 0;
    this.showLiqueur();
    if (guest.intimacy >= 0) this.speak();
  }

  private mark(guest: RecruitVo): void {
    const cell = this.list.cellsOf(RolePic1).find(({ data }) => data === guest);
    this.selectPic.visible = !!cell;
    this.selectPic.position.set(-12, -11);
    cell?.addChild(this.selectPic);
  }

  private showRate({ intimacy, totalIntimacy }: RecruitVo): void {
    const known = Math.max(intimacy, 0);
    this.rate = Math.min(1, Math.floor((known * 10_000) / totalIntimacy) / 10_000);
    this.bar.text = `${known}/${totalIntimacy}`;
    this.bar.maximum = 1;
    this.bar.value = this.rate;
    this.rate1.text = getLanguage(1002913) + percent(this.rate);
  }

  private showLiqueur(): void {
    const held = BagData.instance.getCount(LIQUEUR);
    this.count.text = `x${held}`;
    this.noteLb.markup = getLanguage(1002914, `<font color="${PINK}">${held * PER_BOTTLE}</font>`);
  }

  /** One of the things that guests say. */
  private speak(): void {
    this.dialogLb.text = getLanguage(SAYINGS + Math.floor(3 * Math.random()));
    this.dialogGroup.visible = true;
    this.after(3000, () => (this.dialogGroup.visible = false), 'speech');
  }

  private drink(): void {
    if (!this.vo) return;
    const { heroId, intimacy, totalIntimacy } = this.vo;
    const liqueur = ItemDefinition.instance.getVo(LIQUEUR);
    liqueur.num = BagData.instance.getCount(LIQUEUR);
    if (liqueur.num === 0) ShopUsePanel.instance.show(ShopDefinition.instance.getVo(OFFER));
    else if (intimacy >= totalIntimacy) ErrorCode.addCode(KNOWN);
    else {
      const most = Math.ceil((totalIntimacy - intimacy) / PER_BOTTLE);
      const give = (_: unknown, count: number) => {
        MvcEventDispatcher.dispatch(UI_ID_RECRUIT, new RecruitDrinkEvent(heroId, count));
        for (const group of [106, 114]) tellFeatures('guideStep', group, 3);
      };
      PromptPanel.instance.show(liqueur, give, most, true);
    }
  }

  private recruit(): void {
    if (!this.vo) return;
    const { heroId } = this.vo;
    const ask = () => MvcEventDispatcher.dispatch(UI_ID_RECRUIT, new RecruitHeroEvent(heroId));
    if (this.rate <= 0) ErrorCode.addCode(UNKNOWN);
    else if (this.rate >= 1) ask();
    else {
      const markup = getLanguage(1002930, `<font color="#B3460F">${percent(this.rate)}</font>`);
      Alert.instance.show('', ask, { markup });
    }
  }

  private refresh(): void {
    const price = Number(ConfigDefinition.instance.getValueById(78));
    const ask = () =>
      Alert.instance.showGoldTip(price, () => MvcEventDispatcher.dispatch(UI_ID_RECRUIT, new RecruitRefreshEvent()));
    if (RecruitData.instance.canRefresh()) ask();
    else Alert.instance.show(getLanguage(1002933), ask);
  }

  /** A guest has drunk, come along or declined. */
  private showChange(): void {
    const guest = RecruitData.instance.drinkVo!;
    if (guest.intimacy > 0) {
      // Before the guest's chest, however high the screen is.
      const at = { x: this.width / 2, y: this.bar1.y + CHEST };
      const rise = () => ErrorCode.addLanguage(getLanguage(1002929, guest.addIntimacy), { at: { y: at.y } });
      EffectUtil.showEft('recruit_drink', at.x, at.y, { parent: this, done: rise });
    }
    this.list.dataProvider.refresh();
    if (guest.intimacy < 0) this.showFirstRole();
    else this.showRole(guest);
  }
}

/** Of a rate with four decimals. */
const percent = (rate: number): string => `${Math.round(rate * 10_000) / 100}%`;
