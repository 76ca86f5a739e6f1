import { Guides } from '../../config/guides';
import { CutScene } from '../../core/anim/CutScene';
import { Common } from '../../core/Common';
import { tellFeatures } from '../../core/feature';
import { SoundManager } from '../../core/sound/SoundManager';
import { getLanguage } from '../../core/text/LanguageManager';
import { inMiddle, SCREEN } from '../../core/ui/style';
import { UIPop } from '../../core/ui/UIPop';
import { AutoUtil } from '../../core/util/AutoUtil';
import { clock } from '../../engine/clock';
import { TAP } from '../../engine/component';
import { button, image, richLabel } from '../../engine/kit';
import { resources } from '../../engine/resources';
import { single } from '../../engine/single';
import { each, skin, skinned } from '../../engine/skin';
import { ease } from '../../engine/tween';
import { radio } from '../../widgets/goods/hubCells';
import { RoleTip } from '../../widgets/heroes/RoleTip';
import { newHero } from '../hero/HeroVo';
import { costOfTen, drawTen } from './draws';
import { grounds } from './looks';
import { RARE, RecruitData } from './RecruitData';
import { CARD, drawnCard, type RecruitDrawRender } from './RecruitDrawRender';
import { honourOf, NORMAL } from './rules';

const CARDS = 10;
/** Colour of an amount that is too small. */
const LACKING = '#ff5a4a';
const GAP = 12;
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
    image('costPic', { x: 388, width: 44, height: 44, touchEnabled: false }),
    richLabel('cost', { look: 'value', x: 438, width: 150, fit: true }),
    button('btnBack', { x: 104, width: 180, kind: 'second' }),
    button('btnAgain', { x: 356, width: 180 }),
    button('btnSkip', { x: 230, width: 180, kind: 'second', textId: 1011402 /* 跳过 */ }),
    radio('viewRadio', { x: 236 }),
  ),
);

/** The top of each row below the cards. On higher screens, a row moves down by this share of the additional room. */
const ROWS = { cost: [914, 0.45], ways: [976, 0.7], quick: [1062, 0.9] } as const;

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

/** Milliseconds before a card turns, and after the last card. The second number holds for quick draws. */
const BEFORE_TURN = [180, 90];
const BEFORE_END = [600, 400];

/**
 * Shows ten drawn heroes. Their cards are dealt and turn one after another. Rare heroes also have their great entrance.
 */
export class RecruitDraw10Panel extends skinned(UIPop, RecruitDraw10PanelSkin) {
  static get instance(): RecruitDraw10Panel {
    return single(RecruitDraw10Panel);
  }

  override tapEventListener = false;
  private heroList: number[] = [];
  /** The kind of draw that has brought the heroes. */
  private drawType = NORMAL;
  private nextCard = 0;
  private patience = MOST_WAIT;
  /** Whether all cards show their faces. */
  private isDealt = false;
  private isOpen = false;
  private scene = new CutScene();

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.viewRadio.init(11);
    this.btnBack.text = getLanguage(1000002 /* 确定 */);
    this.btnAgain.text = getLanguage(1002950 /* 再招十次 */);
    this.btnBack.on(TAP, this.hide, this);
    this.btnAgain.on(TAP, () => drawTen(this.drawType));
    this.btnSkip.on(TAP, this.showAllCardFace, this);
    for (const card of this.cards) card.on(TAP, () => RoleTip.instance.show(card.data));
    this.on('removed', this.left, this);
  }

  override onResizePanel(): void {
    super.onResizePanel();
    if (!this.hasParts) return;
    const lower = (Common.instance.stageHeight - SCREEN.height) / 2;
    const [cost, ways, quick] = Object.values(ROWS).map(([y, part]) => y + part * lower);
    this.costPic.y = cost + 2;
    this.cost.y = cost + 12;
    for (const button of [this.btnBack, this.btnAgain, this.btnSkip]) button.y = ways;
    this.viewRadio.y = quick;
  }

  override show(heroIds: number[], type = NORMAL): void {
    // The ten new heroes are in the player's lists already, but should still count as new. So only those of the last
    // deal become known.
    if (this.isOpen) RecruitData.instance.know(this.heroList);
    this.heroList = heroIds;
    this.drawType = type;
    if (this.isOpen) this.start();
    else super.show();
  }

  protected override init(): void {
    this.isOpen = true;
    this.start();
  }

  override hide(): void {
    this.isOpen = false;
    super.hide();
  }

  /** Turns the next card. After the last one, shows all buttons. */
  showCardTurnUpEft(): void {
    if (!this.isOpen || this.isDealt) return;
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
    this.isDealt = false;
    this.ground.source = grounds[this.drawType];
    this.showButtons(false);
    const y = Common.instance.stageHeight + 100 - this.grpMid.y;
    this.cards.forEach((card, k) => {
      card.data = newHero(this.heroList[k]);
      card.clearMC(false);
      card.angle = 0;
      card.position.copyFrom(this.isQuick ? slots[k] : { x: 328, y });
      card.scale.set(this.isQuick ? 1 : 1.15);
    });
    // Pictures may have been unloaded since they were seen last. The great entrance needs a ground, too.
    const rare = this.cards.map(({ data }) => data.quality).filter((quality) => quality >= RARE);
    void resources.load([...this.cards.map(({ picture }) => picture), ...rare.map(honourOf)], 'now', { ahead: true });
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
        .to({ angle: 0, scaleX: 1, scaleY: 1 }, STRAIGHTENING_TIME, ease.backInOut);
    });
    this.scene.play([[DEALT_AT, () => this.showCardTurnUpEft()]]);
  }

  /** Shows all faces: after the last card, or at once if the player skips the rest. */
  private showAllCardFace(): void {
    this.isDealt = true;
    this.scene.cancel();
    this.cards.forEach((card, k) => {
      card.clearMC(true);
      card.angle = 0;
      card.scale.set(1);
      card.position.copyFrom(slots[k]);
    });
    this.showButtons(true);
  }

  private showButtons(isEnd: boolean): void {
    this.btnSkip.visible = !isEnd && !this.isQuick;
    for (const part of [this.btnBack, this.btnAgain, this.viewRadio, this.costPic, this.cost]) part.visible = isEnd;
    if (isEnd) this.showCost();
  }

  /** Shows what ten more draws cost, and what the player has. */
  private showCost(): void {
    const { icon, held, count } = costOfTen(this.drawType);
    this.costPic.source = icon;
    this.cost.runs = AutoUtil.getCountStr(held, count, true, LACKING);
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
