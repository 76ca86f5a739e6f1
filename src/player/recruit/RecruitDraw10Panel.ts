import { Guides } from '../../config/guides';
import { CutScene } from '../../core/anim/CutScene';
import { Common } from '../../core/Common';
import { tellFeatures } from '../../core/feature';
import type { GrowthStep, TenMore } from '../../core/hooks';
import { SoundManager } from '../../core/sound/SoundManager';
import { getLanguage } from '../../core/text/LanguageManager';
import { inMiddle, lacquer, SCREEN } from '../../core/ui/style';
import { UIPop } from '../../core/ui/UIPop';
import { AutoUtil } from '../../core/util/AutoUtil';
import { Button } from '../../engine/button';
import { clock } from '../../engine/clock';
import { closest, TAP, type Touch } from '../../engine/component';
import { button, image, label, richLabel } from '../../engine/kit';
import { resources } from '../../engine/resources';
import { single } from '../../engine/single';
import { each, skin, skinned } from '../../engine/skin';
import { ease } from '../../engine/tween';
import { GuideData } from '../../mainscene/tutorial/GuideData';
import { bestStep, useOf } from '../../widgets/bestStep';
import { radio } from '../../widgets/goods/hubCells';
import { RoleTip } from '../../widgets/heroes/RoleTip';
import { follow } from '../../widgets/visit';
import { type HeroVo, newHero } from '../hero/HeroVo';
import { lineUpSteps } from '../lineUp/steps';
import { tenMore } from './draws';
import { grounds } from './looks';
import { RARE, RecruitData } from './RecruitData';
import { CARD, drawnCard, type RecruitDrawRender } from './RecruitDrawRender';
import { honourOf, NORMAL } from './rules';
import { melt, soulsOf, useOfSouls, visitSouls } from './souls';
import { spareBefore, usesOf } from './uses';

const CARDS = 10;
/** Colour of an amount that is too small. */
const LACKING = '#ff5a4a';
const GAP = 12;
/** Left edge of the button that closes, beside the one for ten more draws. Otherwise it stands in the middle. */
const BACK_X = 104;
const rows = [3, 4, 3];
const slots = rows.flatMap((count, row) =>
  Array.from({ length: count }, (_, k) => ({
    x: 320 + (k - (count - 1) / 2) * (CARD.width + GAP),
    y: 212 + row * (CARD.height + GAP + 4),
  })),
);

const RecruitDraw10PanelSkin = skin(
  'RecruitDraw10PanelSkin',
  SCREEN,
  image('ground', { centerY: 0 }),
  image('bg1', { source: 'kit_json.shade', left: 0, right: 0, top: 0, bottom: 0, alpha: 0.4 }),
  inMiddle(
    1136,
    each('card', CARDS, (k) => drawnCard(slots[k])),
    lacquer(
      'advice',
      { x: 90, width: 460, height: 64 },
      label('says', { look: 'body', size: 22, x: 18, y: 6, width: 274, fit: true, touchEnabled: false }),
      label('gain', { look: 'gain', size: 20, x: 18, y: 33, width: 274, fit: true, touchEnabled: false }),
      button('goBtn', { kind: 'claim', x: 302, y: 6, width: 146, height: 52, textId: 1011663 /* 去提升 */ }),
    ),
    button('spareBtn', { x: 44, width: 330, height: 46, kind: 'second', textSize: 20 }),
    image('costPic', { x: 388, width: 44, height: 44, touchEnabled: false }),
    richLabel('cost', { look: 'value', x: 438, width: 150, fit: true }),
    button('btnBack', { x: BACK_X, width: 180, kind: 'second' }),
    button('btnAgain', { x: 356, width: 180 }),
    button('btnSkip', { x: 230, width: 180, kind: 'second', textId: 1011402 /* 跳过 */ }),
    radio('viewRadio', { x: 236 }),
  ),
);

/** The top of each row below the cards. On higher screens, a row moves down by this share of the additional room. */
const ROWS = { advice: [836, 0.2], spare: [914, 0.45], ways: [976, 0.7], quick: [1062, 0.9] } as const;

/** Milliseconds that the first card flies from the stack to its slot. */
const FLIGHT_TIME = 740;
/** Milliseconds that each card flies longer than the card before. */
const LONGER_FLIGHT = 20;
/** Milliseconds between the starts of two cards. */
const NEXT_CARD_WAIT = 30;
/**
 * Cards lie askew on the stack. They begin to straighten up so many milliseconds after their start, and need so long
 * for it.
 */
const STRAIGHTENING_AT = 700;
const STRAIGHTENING_TIME = 300;
/** Milliseconds until the last card lies in its slot. Then the first one turns. */
const DEALT_AT = (CARDS - 1) * NEXT_CARD_WAIT + STRAIGHTENING_AT + STRAIGHTENING_TIME;

/** The cards wait for their pictures for at most this many milliseconds, all together. */
const MOST_WAIT = 1000;

/** Milliseconds before a card turns, and after the last card. The second number holds after the player has tapped. */
const BEFORE_TURN = [180, 90];
const BEFORE_END = [600, 400];

/** Whether a card still hides a rare hero whom the player doesn't have. */
const isGreatNews = ({ data, isNew, viewCard }: RecruitDrawRender): boolean =>
  data.quality >= RARE && isNew && !viewCard.visible;

/**
 * Shows ten drawn heroes. Their cards are dealt and turn one after another. Rare heroes also have their great entrance.
 */
export class RecruitDraw10Panel extends skinned(UIPop, RecruitDraw10PanelSkin) {
  static get instance(): RecruitDraw10Panel {
    return single(RecruitDraw10Panel);
  }

  override tapEventListener = false;
  private heroList: number[] = [];
  private drawType = NORMAL;
  /** How the player can repeat the draws. Undefined if the heroes weren't drawn, but came from a chest or a gift. */
  private more?: () => TenMore;
  private nextCard = 0;
  private patience = MOST_WAIT;
  /** Whether all cards show their faces. */
  private isDealt = false;
  private isSkipped = false;
  private isOpen = false;
  private scene = new CutScene();
  private step?: GrowthStep;
  private spare: HeroVo[] = [];
  /** Goods of the shop for which the new souls are enough, or 0. */
  private goods = 0;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.viewRadio.init(11);
    this.btnBack.text = getLanguage(1000002 /* 确定 */);
    this.btnAgain.text = getLanguage(1002950 /* 再招十次 */);
    this.btnBack.on(TAP, this.hide, this);
    this.btnAgain.on(TAP, () => this.more?.().draw());
    this.btnSkip.on(TAP, this.skip, this);
    this.spareBtn.on(TAP, this.takeSouls, this);
    this.goBtn.on(TAP, () => {
      this.hide();
      if (this.step) follow(this.step.way);
    });
    for (const card of this.cards) card.on(TAP, () => this.isDealt && RoleTip.instance.show(card.data));
    this.on(TAP, ({ target }: Touch) => {
      if (!this.isDealt && !this.isSkipped && !closest(target, Button)) this.skip();
    });
    this.on('removed', this.left, this);
    // Another tab of the window below was chosen, so the player should see that.
    this.hear(RecruitData.instance, ['showIdxChange'], () => this.hide());
  }

  override onResizePanel(): void {
    super.onResizePanel();
    if (!this.hasParts) return;
    const lower = (Common.instance.stageHeight - SCREEN.height) / 2;
    const [advice, spare, ways, quick] = Object.values(ROWS).map(([y, part]) => y + part * lower);
    this.advice.y = advice;
    this.spareBtn.y = spare;
    this.costPic.y = spare + 2;
    this.cost.y = spare + 12;
    for (const button of [this.btnBack, this.btnAgain, this.btnSkip]) button.y = ways;
    this.viewRadio.y = quick;
  }

  override show(heroIds: number[], type?: number, more = type ? () => tenMore(type) : undefined): void {
    // The ten new heroes are in the player's lists already, but should still count as new. So only those of the last
    // deal become known.
    if (this.isOpen) RecruitData.instance.know(this.heroList);
    this.heroList = heroIds;
    this.drawType = type ?? NORMAL;
    this.more = more;
    if (this.isOpen) this.start();
    else super.show();
  }

  protected override init(): void {
    this.isOpen = true;
    tellFeatures('guideStep', Guides.tenDraws, 1);
    this.start();
  }

  override hide(): void {
    this.isOpen = false;
    super.hide();
  }

  /** Turns the next card. After the last one, shows all buttons. */
  showCardTurnUpEft(): void {
    if (!this.isOpen || this.isDealt) return;
    if (this.isSkipped) {
      this.showNextGreat();
      return;
    }
    const card = this.cards[this.nextCard++];
    const next = () => this.showCardTurnUpEft();
    const turn = () => card.showTurnEft(this.isQuick, next, ({ heroId }) => tellFeatures('showHeroes', [heroId]));
    if (card) this.scene.play([[BEFORE_TURN[this.tempo], () => this.whenDrawn(card, turn)]]);
    else this.scene.play([[BEFORE_END[this.tempo], () => this.showAllCardFace()]]);
  }

  /** Runs something as soon as the picture of the card is loaded, or when the cards have waited for too long. */
  private whenDrawn(card: RecruitDrawRender, run: () => void): void {
    const began = clock.now;
    const go = () => {
      this.patience -= clock.now - began;
      run();
    };
    this.scene.when(() => resources.isLoaded(card.picture), go, this.patience);
  }

  private start(): void {
    this.scene.cancel();
    this.nextCard = 0;
    this.patience = MOST_WAIT;
    this.isDealt = this.isSkipped = false;
    this.ground.source = grounds[this.drawType];
    this.showButtons(false);
    const y = Common.instance.stageHeight + 100 - this.grpMid.y;
    this.cards.forEach((card, k) => {
      card.data = newHero(this.heroList[k]);
      card.isSecond = this.heroList.indexOf(this.heroList[k]) < k;
      card.clearMC(false);
      card.angle = 0;
      card.position.copyFrom(this.isQuick ? slots[k] : { x: 328, y });
      card.scale.set(this.isQuick ? 1 : 1.15);
    });
    // Pictures may have been unloaded since they were seen last. The great entrance needs a ground, too.
    const honours = this.cards.filter(isGreatNews).map(({ data }) => honourOf(data.quality));
    resources.prepare([...new Set([...this.cards.map(({ picture }) => picture), ...honours])]);
    this.scene.play([[160, this.isQuick ? () => this.showCardTurnUpEft() : () => this.deal()]]);
  }

  private deal(): void {
    this.cards.forEach((card, k) => {
      const { x, y } = slots[k];
      const lean = (Math.atan2(x - card.x, card.y - y) * 180) / Math.PI;
      card.angle = lean < 0 ? lean - 6 : lean + 6;
      const start = k * NEXT_CARD_WAIT;
      this.scene
        .tween<RecruitDrawRender>(card)
        .wait(start)
        .call(() => SoundManager.instance.play('fapai_mp3'))
        .to({ x, y }, FLIGHT_TIME + LONGER_FLIGHT * k, ease.quintInOut);
      this.scene
        .tween<RecruitDrawRender>(card)
        .wait(start + STRAIGHTENING_AT)
        .to({ angle: 0, scaleX: 1, scaleY: 1 }, STRAIGHTENING_TIME, ease.backInOut)
        .call(() => card.stir());
    });
    this.scene.play([[DEALT_AT, () => this.showCardTurnUpEft()]]);
  }

  /** Shows all cards at once after a tap. Only new rare heroes still have their great entrance. */
  private skip(): void {
    this.isSkipped = true;
    this.btnSkip.visible = false;
    this.layCards((card) => !isGreatNews(card));
    this.showNextGreat();
  }
  private showNextGreat(): void {
    const card = this.cards.find(isGreatNews);
    card?.clearMC(true);
    if (card) tellFeatures('showHeroes', [card.data.heroId]);
    else this.showAllCardFace();
  }

  private showAllCardFace(): void {
    this.isDealt = true;
    this.layCards(() => true);
    this.showButtons(true);
  }

  /** Puts the cards into their slots, with face or back up. */
  private layCards(isFaceUp: (card: RecruitDrawRender) => boolean): void {
    this.scene.cancel();
    this.cards.forEach((card, k) => {
      card.clearMC(isFaceUp(card));
      card.angle = 0;
      card.scale.set(1);
      card.position.copyFrom(slots[k]);
    });
  }

  private showButtons(isEnd: boolean): void {
    this.btnSkip.visible = !isEnd && !this.isQuick;
    this.btnBack.visible = this.viewRadio.visible = isEnd;
    this.showCost(isEnd ? this.more?.() : undefined);
    this.showUses(isEnd);
    const isFree = isEnd && !GuideData.instance.isTrue;
    this.showAdvice(isFree ? (lineUpSteps().find(({ addsHero }) => addsHero) ?? bestStep()) : undefined);
  }

  /** Shows the step that makes the line-up strongest, often with one of the new heroes. */
  private showAdvice(step: GrowthStep | undefined): void {
    this.step = step?.gain ? step : undefined;
    this.advice.visible = !!this.step;
    if (!this.step) return;
    this.says.text = this.step.says;
    this.gain.text = useOf(this.step);
  }

  private showUses(isEnd: boolean): void {
    const uses = isEnd ? usesOf(this.heroList) : [];
    for (const [k, use] of uses.entries()) this.cards[k].showUse(use);
    this.spare = uses.flatMap(({ spare }) => spare ?? []);
    this.spareBtn.visible = this.spare.length > 0;
    const all = this.allSpare;
    this.spareBtn.text = getLanguage(1013046 /* {0}位换{1}… */, all.length, soulsOf(all)) + useOfSouls(all).says;
  }

  /** The drawn heroes whom the line-up doesn't need, together with those who were in the bag before. */
  private get allSpare(): HeroVo[] {
    return [...this.spare, ...spareBefore(this.heroList)];
  }

  /** Turns the heroes whom nobody needs into souls. After that, the button leads to the shop for souls. */
  private takeSouls(): void {
    const { spare } = this;
    if (!spare.length) {
      this.hide();
      visitSouls(this.goods);
      return;
    }
    const gone = new Set(spare.map(({ heroId }) => heroId));
    const all = this.allSpare;
    this.goods = useOfSouls(all).goods;
    melt(all, () => {
      this.spare = [];
      this.spareBtn.visible = this.goods > 0;
      this.spareBtn.text = getLanguage(1016805 /* 去换神将碎片 */);
      // “已换将魂”
      for (const card of this.cards) if (gone.has(card.data.heroId)) card.showUse({ says: getLanguage(1013047) });
    });
  }

  /** Shows what ten more draws cost, and what the player has. Hides the button if they can't be repeated. */
  private showCost(more?: TenMore): void {
    for (const part of [this.btnAgain, this.costPic, this.cost]) part.visible = !!more;
    this.btnBack.x = more ? BACK_X : this.btnSkip.x;
    if (!more) return;
    this.costPic.source = more.icon;
    this.cost.runs = AutoUtil.getCountStr(more.held, more.count, true, LACKING);
  }

  private left(): void {
    this.isOpen = false;
    this.scene.cancel();
    for (const card of this.cards) card.clearMC(false);
    RecruitData.instance.initNewHero();
    tellFeatures('guideStep', Guides.tenDraws, 8);
  }

  private get isQuick(): boolean {
    return this.viewRadio.selected;
  }
  private get tempo(): number {
    return Number(this.isQuick);
  }
  private get cards(): RecruitDrawRender[] {
    return slots.map((_, k) => this[`card${k}`]);
  }
}
