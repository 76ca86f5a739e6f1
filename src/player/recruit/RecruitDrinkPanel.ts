/*
 * Lets the player choose a tavern guest, raise that guest's intimacy with bottles and send an
 * invitation whose chance is intimacy divided by the total needed. Taps on the drink, invite and
 * refresh buttons change no guest here: they end in an event, and the display follows when
 * RecruitData reports heroUpdate or drinkChange. Both paths lead to showRole, which sets the
 * chosen guest, the hero and the rate together. The handlers for drinking and inviting rely on
 * these fields, so they do nothing until a guest has been chosen.
 */
import { Guides } from '../../config/guides';
import { Items } from '../../config/items';
import { tuned, tunedText } from '../../config/loading/ConfigDefinition';
import { ItemDefinition } from '../../config/tables/ItemDefinition';
import { Tuning } from '../../config/tuning';
import { EffectUtil } from '../../core/anim/EffectUtil';
import { Common } from '../../core/Common';
import { UI_ID_RECRUIT, UI_ID_TUJIAN } from '../../core/constants';
import { tellFeatures } from '../../core/feature';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { TimeUtil } from '../../core/time/TimeUtil';
import { signButton } from '../../core/ui/SignButton';
import { amount, BOTTOM_BAR, bubble, HEADER, lacquer, paper, SCREEN, scrollList, well } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { UIUtil } from '../../core/util/UIUtil';
import { closest, TAP, type Touch } from '../../engine/component';
import { button, group, image, label, progressBar, richLabel, row, scroller } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { ShopDefinition } from '../../shop/tables';
import { PromptPanel } from '../../widgets/bags/PromptPanel';
import { Alert } from '../../widgets/dialogs/Alert';
import { GetFromPanel } from '../../widgets/dialogs/GetFromPanel';
import { ShopUsePanel } from '../../widgets/dialogs/ShopUsePanel';
import { iconOf, tint } from '../../widgets/goods/itemCells';
import { RolePic1 } from '../../widgets/heroes/heroCells';
import { RoleTip } from '../../widgets/heroes/RoleTip';
import { visit } from '../../widgets/visit';
import { BagData } from '../bag/BagData';
import { type HeroVo, newHero } from '../hero/HeroVo';
import { WAYS_HEIGHT } from './looks';
import { RecruitData } from './RecruitData';
import { RecruitDrinkEvent, RecruitHeroEvent, RecruitHeroInfoEvent, RecruitRefreshEvent } from './RecruitEvents';
import { RecruitViewPanel } from './RecruitViewPanel';
import { PER_BOTTLE } from './rules';
import type { RecruitVo } from './tables';

/** The paper below the counter. */
const PAPER_HEIGHT = 232;
/** Height of the counter, and how much of that the paper covers. */
const COUNTER_HEIGHT = 190;
/**
 * With 62 of its 190 pixels behind the paper, the counter shows 128 above it. For this it must
 * stand before grpBot in the skin, so that the paper is drawn over it.
 */
const COUNTER_HIDDEN = 62;

/**
 * The order of the parts is the order of drawing: guest, counter, then the groups with the
 * controls. The hall ends 14 pixels below the counter's lower edge, so the guest's feet are hidden
 * and the figure seems to stand behind the counter. The counter takes no touches, which leaves
 * taps to the figure behind it.
 */
const RecruitDrinkPanelSkin = skin(
  'RecruitDrinkPanelSkin',
  SCREEN,
  scroller(
    'hall',
    {
      left: 0,
      right: 0,
      bottom: BOTTOM_BAR + WAYS_HEIGHT + PAPER_HEIGHT - 76,
      height: 780,
      horizontal: false,
      vertical: false,
    },
    group('guest', { width: 640, height: 780 }),
  ),
  image({
    source: '218_json.counter',
    bottom: BOTTOM_BAR + WAYS_HEIGHT + PAPER_HEIGHT - COUNTER_HIDDEN,
    width: 640,
    height: COUNTER_HEIGHT,
    touchEnabled: false,
  }),
  group(
    'grpTop',
    { left: 0, right: 0, top: HEADER, height: 300 },
    lacquer(
      { y: 8, height: 146 },
      label('lb0', { look: 'note', x: 16, y: 8 }),
      richLabel('timeLb', { look: 'note', x: 316, y: 8, width: 284, align: 'right', fit: true }),
      scrollList('bar2', 'list', {
        x: 16,
        y: 31,
        width: 584,
        height: 112,
        layout: row({ hgap: 26, padding: { left: 12, top: 11 } }),
        // The tap handler and mark both look for cells of this class, so another renderer has to
        // be changed there as well.
        itemRenderer: () => RolePic1,
      }),
    ),
    well(
      { x: 190, y: 150, width: 260, height: 56, touchEnabled: false },
      image('quality', { x: 10, y: 8, width: 40, height: 40 }),
      label('nameLb', { look: 'heading', x: 52, y: 12, width: 156, align: 'center', fit: true }),
      image('country', { x: 210, y: 8, width: 40, height: 40 }),
    ),
    signButton('viewBtn', { up: '218_json.heroes', x: 462, y: 160 }),
    signButton('tujianBtn', { up: '218_json.book', x: 552, y: 160 }),
  ),
  group(
    'grpBot',
    { left: 0, right: 0, bottom: BOTTOM_BAR + WAYS_HEIGHT, height: 500 },
    bubble(
      'dialogGroup',
      { x: 404, y: -16, width: 224, height: 114, visible: false },
      label('dialogLb', {
        look: 'onPaper',
        x: 16,
        y: 10,
        width: 192,
        height: 74,
        align: 'center',
        verticalAlign: 'middle',
      }),
    ),
    paper(
      { y: 500 - PAPER_HEIGHT, height: PAPER_HEIGHT - 4 },
      progressBar('closeness', { x: 20, y: 18, width: 320, height: 32 }),
      richLabel('chance', { look: 'onPaper', x: 356, y: 22, width: 240, align: 'right', fit: true }),
      image('pic', { source: 'ui_json.ui_55', x: 20, y: 62, width: 68, height: 68 }),
      label('count', { look: 'onPaper', x: 98, y: 66, width: 220, fit: true }),
      richLabel('noteLb', { look: 'noteOnPaper', x: 98, y: 100, width: 230, fit: true }),
      amount('gold', { x: 336, y: 82, width: 84, icon: 'gold_png' }),
      button('refreshBtn', { x: 422, y: 66, width: 176, kind: 'second' }),
      button('drinkBtn', { x: 20, y: 146, width: 280, height: 68, kind: 'claim' }),
      button('recruitBtn', { x: 316, y: 146, width: 280, height: 68 }),
    ),
  ),
  image('selectPic', { source: 'kit_json.selected', width: 102, height: 102, visible: false, touchEnabled: false }),
);

/**
 * Row of the shop table that is offered when the player has no bottle. It is a different id from
 * Items.liqueur, which names the bottle itself in the item table and the bag.
 */
const LIQUEUR_GOODS = 900005;
/**
 * First of three consecutive text ids. speak adds 0, 1 or 2, so 1002938 to 1002940 must all be
 * sayings of a guest.
 */
const SAYINGS = 1002938 /* 好酒！再来一杯？ */;
/**
 * Measured in the guest group of 640 by 780: the horizontal middle, 30 pixels above the lower
 * edge. showAnswer starts from the same y to find the chest.
 */
const FEET = { x: 320, y: 750 };
/** Pixels from the guest's feet to the chest. */
const CHEST_HEIGHT = 357;
/** Scale of a guest on the lowest screen. */
const LEAST_SCALE = 0.7;
/** What each additional pixel of height adds to the scale. */
const SCALE_PER_PIXEL = 0.0014;
/**
 * Reached once panelNum is about 215, since 0.3 / 0.0014 is roughly 214.3.
 */
const MOST_SCALE = 1;
/** A pink that is legible on paper. */
const PINK_COLOR = '#c23a9a';

/** The tavern. Players offer drinks to guests, and then ask them to join. */
export class RecruitDrinkPanel extends skinned(UIPanel, RecruitDrinkPanelSkin) {
  /** The chosen guest, and the same hero as a row of the hero table. */
  private chosen?: RecruitVo;
  private hero?: HeroVo;
  /** The chance that the guest joins, from 0 to 1. */
  private rate = 0;

  /**
   * The list gets its data before showGuests runs, because showGuests refreshes that data provider
   * and then looks for the cell of the chosen guest.
   */
  protected override childrenCreated(): void {
    super.childrenCreated();
    // “图鉴” “今日来客” “敬酒” “邀请” “换一批客人”
    const texts = { tujianBtn: 1006200, lb0: 1002912, drinkBtn: 1002917, recruitBtn: 1002945, refreshBtn: 1002915 };
    // Each key has to be the name of a skin part that has a text. Object.entries widens the keys
    // to string, hence the cast.
    for (const [name, id] of Object.entries(texts)) this[name as keyof typeof texts].text = getLanguage(id);
    this.viewBtn.text = getLanguage(1002918 /* 英雄一览 */);
    this.gold.text = tunedText(Tuning.otherGuests);
    this.pic.source = iconOf(ItemDefinition.instance.getVo(Items.liqueur));
    this.list.dataProvider = RecruitData.instance.heros;
    this.listen();
    this.showGuests();
    this.hear(RecruitData.instance, ['heroUpdate'], () => this.showGuests());
    this.hear(RecruitData.instance, ['drinkChange'], () => this.showAnswer());
    this.display(BagData.instance, ['update'], this.showLiqueur);
  }

  private listen(): void {
    // The tap may hit any child of a cell, so the cell is searched upwards from the target. A tap
    // beside the cells finds none and is ignored, as is a guest with negative intimacy, who can no
    // longer be given drinks or invited.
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
      const { guide, name } = ItemDefinition.instance.getVo(Items.liqueur);
      GetFromPanel.instance.show(guide, name);
    });
  }

  /**
   * RecruitModel.update calls this again on the current panel, so it also runs while the tavern is
   * already open. The time is written once directly, so that the label doesn't wait for the first
   * tick.
   */
  override show(): void {
    super.show();
    // Both tavern lessons are told of the step, because the panel doesn't check which of them is
    // running. Step 3 follows in drink, when bottles are sent.
    for (const lesson of [Guides.tavern, Guides.tavernAgain]) tellFeatures('guideStep', lesson, 1);
    MvcEventDispatcher.dispatch(UI_ID_RECRUIT, new RecruitHeroInfoEvent());
    this.showTime();
    this.tick(() => this.showTime());
  }

  private showTime(): void {
    // Place 1 is the tavern, as in the kinds of RecruitModel. Until the list has arrived the time
    // counts as 0, and the label stays empty.
    const time = RecruitData.instance.list[1]?.time ?? 0;
    // “{0}后换客人”
    this.timeLb.markup = time > 0 ? getLanguage(1002910, `<font color="#00FF48">${TimeUtil.format(time)}</font>`) : '';
  }

  private showGuests(): void {
    // The frame is a child of the cell that was marked last. It is taken out before the refresh so
    // that it can't stay on a cell that now shows another guest; mark adds it again.
    this.selectPic.removeFromParent();
    this.list.dataProvider.refresh();
    this.chooseFirst();
  }

  /** Shows the first guest who hasn't joined yet. If all have joined, shows the best. */
  private chooseFirst(): void {
    // The default applies only if RecruitData has no guest to propose. With an empty list heros[0]
    // is undefined too, and then both buttons are switched off.
    const { heros, guest = heros[0] } = RecruitData.instance;
    if (guest) this.showRole(guest);
    else this.drinkBtn.enabled = this.recruitBtn.enabled = false;
  }

  /**
   * The one place where the chosen guest changes. It is also called for the same guest after a
   * drink, so each step must bear repetition.
   */
  private showRole(guest: RecruitVo): void {
    this.chosen = guest;
    this.hero = newHero(guest.heroId);
    const { name, quality, country, pic } = this.hero;
    this.mark(guest);
    const figure = UIUtil.showMc(this.guest, `${pic}_l`, { name: 'model', ...FEET, scale: this.guestScale, index: 0 });
    // touchEnabled doubles as the sign that the handler is already there. If showMc hands back the
    // same figure again, it doesn't get a second one. The handler reads this.hero at the time of
    // the tap, and so opens the tip of the guest shown then.
    if (figure && !figure.touchEnabled) {
      figure.touchEnabled = true;
      figure.on(TAP, () => this.hero && RoleTip.instance.show(this.hero));
    }
    this.nameLb.text = name;
    tint(this.nameLb, quality);
    this.country.source = `ui_json.ui_guo${country}`;
    this.quality.source = `ui_q${quality}_png`;
    this.showRate(guest);
    this.drinkBtn.enabled = this.recruitBtn.enabled = guest.intimacy >= 0;
    this.showLiqueur();
    if (guest.intimacy >= 0) this.speak();
  }

  /** Scale of the guest. On high screens there is more room above the counter. */
  private get guestScale(): number {
    // With a panelNum of 100 the scale is 0.7 + 0.14 = 0.84.
    return Math.min(MOST_SCALE, LEAST_SCALE + SCALE_PER_PIXEL * Common.instance.panelNum);
  }

  private mark(guest: RecruitVo): void {
    // Compares objects, not hero ids. If no cell holds this very object, the frame is hidden and
    // stays where it was.
    const cell = this.list.cellsOf(RolePic1).find(({ data }) => data === guest);
    this.selectPic.visible = !!cell;
    this.selectPic.position.set(-6, -6);
    cell?.addChild(this.selectPic);
  }

  private showRate({ intimacy, totalIntimacy }: RecruitVo): void {
    const known = Math.max(intimacy, 0);
    // Rounded down to four decimals, so that 1 is reached only with full intimacy: 29999 of 30000
    // gives 0.9999, not 1. recruit depends on this, as it skips the warning at 1. At the other
    // end, less than a ten-thousandth of the total counts as 0, and recruit refuses.
    this.rate = Math.min(1, Math.floor((known * 10_000) / totalIntimacy) / 10_000);
    this.closeness.text = `${known}/${totalIntimacy}`;
    this.closeness.maximum = 1;
    this.closeness.value = this.rate;
    this.chance.text = getLanguage(1002913 /* 成功率： */) + percent(this.rate);
  }

  private showLiqueur(): void {
    const held = BagData.instance.getCount(Items.liqueur);
    this.count.text = `x${held}`;
    // The number is what all held bottles would add together, not what one adds.
    this.noteLb.markup = getLanguage(1002914 /* 可增加… */, `<font color="${PINK_COLOR}">${held * PER_BOTTLE}</font>`);
  }

  /** Shows one of three sayings of the guest. */
  private speak(): void {
    this.dialogLb.text = getLanguage(SAYINGS + Math.floor(3 * Math.random()));
    this.dialogGroup.visible = true;
    this.after(3000, () => (this.dialogGroup.visible = false), 'speech');
  }

  private drink(): void {
    if (!this.chosen) return;
    const { heroId, intimacy, totalIntimacy } = this.chosen;
    const liqueur = ItemDefinition.instance.getVo(Items.liqueur);
    // PromptPanel isn't given the number of bottles separately; it travels on the item.
    liqueur.num = BagData.instance.getCount(Items.liqueur);
    // Tested before the intimacy, so a player without bottles is led to the shop even if this
    // guest needs no more.
    if (liqueur.num === 0) ShopUsePanel.instance.show(ShopDefinition.instance.getVo(LIQUEUR_GOODS));
    else if (intimacy >= totalIntimacy) ErrorCode.addCode(Codes.wellKnown);
    else {
      // Rounded up, so that the last bottle may exceed the total. If a bottle gave 10 and 25 were
      // missing, the most would be 3. The branch above ensures that it is at least 1.
      const most = Math.ceil((totalIntimacy - intimacy) / PER_BOTTLE);
      // Keeps the heroId from the moment the prompt opened, so the bottles go to that guest even
      // if another is shown by then.
      const give = (_: unknown, count: number) => {
        MvcEventDispatcher.dispatch(UI_ID_RECRUIT, new RecruitDrinkEvent({ heroId, itemCnt: count }));
        for (const lesson of [Guides.tavern, Guides.tavernAgain]) tellFeatures('guideStep', lesson, 3);
      };
      PromptPanel.instance.show(liqueur, give, most, true);
    }
  }

  private recruit(): void {
    if (!this.chosen) return;
    const { heroId, intimacy } = this.chosen;
    const ask = () => MvcEventDispatcher.dispatch(UI_ID_RECRUIT, new RecruitHeroEvent({ id: heroId }));
    // Three cases: at 0 the invitation is refused here, at 1 it is sent at once, and in between
    // the player first confirms the chance.
    if (this.rate <= 0) ErrorCode.addCode(Codes.hardlyKnown);
    else if (this.rate >= 1) ask();
    else {
      const text = getLanguage(1002930 /* 成功率只有{0}… */, `<font color="#B3460F">${percent(this.rate)}</font>`);
      // The text quotes a chance that holds only for this guest at this intimacy. Once either has
      // changed, the question yields undefined instead of an outdated number.
      const isThere = () =>
        RecruitData.instance.heros.some((hero) => hero.heroId === heroId && hero.intimacy === intimacy);
      Alert.instance.show(() => (isThere() ? text : undefined), ask, { hasTags: true });
    }
  }

  private refresh(): void {
    const ask = () =>
      Alert.instance.showGoldTip(
        () => tuned(Tuning.otherGuests),
        () => MvcEventDispatcher.dispatch(UI_ID_RECRUIT, new RecruitRefreshEvent()),
      );
    // Joined to a string because two arrays with the same ids wouldn't be equal under ===.
    const guests = () => RecruitData.instance.heros.map(({ heroId }) => heroId).join();
    const asked = guests();
    const question = () => (guests() === asked ? getLanguage(1002933 /* 客人走后，亲密度… */) : undefined);
    // If canRefresh allows it, only the price is asked. Otherwise the player must first accept
    // that the present guests leave, and the price question follows.
    if (RecruitData.instance.canRefresh()) ask();
    else Alert.instance.show(question, ask);
  }

  /** Called when a guest has drunk, joined or declined. */
  private showAnswer(): void {
    // Must be set before drinkChange is announced; there is no check for a missing value.
    const guest = RecruitData.instance.drinkVo!;
    if (guest.intimacy > 0) {
      // The effect plays in front of the guest's chest.
      const at = { x: this.width / 2, y: this.hall.y + FEET.y - CHEST_HEIGHT * this.guestScale };
      // “亲密度 +{0}”
      const rise = () => ErrorCode.addLanguage(getLanguage(1002929, guest.addIntimacy), { at: { y: at.y, in: this } });
      // The gain in intimacy appears only when the effect is done. At scale 0.84 the chest is 300
      // pixels above the feet, so both appear near y 450 of the hall.
      EffectUtil.showEft('recruit_drink', at.x, at.y, { parent: this, done: rise });
    }
    // Comes before the guest is shown, because mark searches the refreshed cells.
    this.list.dataProvider.refresh();
    if (guest.intimacy < 0) this.chooseFirst();
    else this.showRole(guest);
  }
}

/** Writes a rate such as 0.4567 as percents, with two decimals. */
const percent = (rate: number): string => `${Math.round(rate * 10_000) / 100}%`;
