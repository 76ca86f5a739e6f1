import { HdAddData } from '../../activity/periods/HdAddData';
import { Functions } from '../../config/functions';
import { tunedText } from '../../config/loading/ConfigDefinition';
import { Periods } from '../../config/periods';
import { Tuning } from '../../config/tuning';
import { UI_ID_BTBAHDONG, UI_ID_TUJIAN } from '../../core/constants';
import { isOpen, mayEnter } from '../../core/feature';
import { HongDianData } from '../../core/redDots/HongDianData';
import { getLanguage } from '../../core/text/LanguageManager';
import { signButton } from '../../core/ui/SignButton';
import { amount, BOTTOM_BAR, divider, HEADER, paper, redDot, SCREEN, veil } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { AutoUtil } from '../../core/util/AutoUtil';
import { UIUtil } from '../../core/util/UIUtil';
import { TAP } from '../../engine/component';
import { button, group, image, label, richLabel } from '../../engine/kit';
import { bundle, type SkinNode, skin, skinned } from '../../engine/skin';
import { Bt8HdData } from '../../shop/tiers/Bt8HdData';
import { RulePanel } from '../../widgets/dialogs/RulePanel';
import { iconOf } from '../../widgets/goods/itemCells';
import { RecruitShopPanel } from '../../widgets/goods/RecruitShopPanel';
import { HdAddTimeRender } from '../../widgets/HdAddTimeRender';
import { visit } from '../../widgets/visit';
import { BagData } from '../bag/BagData';
import { RoleData } from '../RoleData';
import { drawOne, drawTen } from './draws';
import { tokenIcons, WAYS_HEIGHT } from './looks';
import { RecruitData } from './RecruitData';
import { RecruitViewPanel } from './RecruitViewPanel';
import { NORMAL, PREMIUM } from './rules';

const OFFERS_HEIGHT = 262;
/** Width of the offers for one draw and for ten. They stand side by side. */
const OFFER_WIDTH = 308;

/** An offer: the price of the draws, the button, and the points that they bring. */
const offer = <K extends 0 | 1, B extends string, const C extends readonly SkinNode<any>[]>(
  k: K,
  name: B,
  kind: 'claim' | 'main',
  ...dot: C
) =>
  group(
    `offer${k}`,
    { x: k * OFFER_WIDTH, width: OFFER_WIDTH, height: 178 },
    image(`countPic${k}` as const, { x: 62, y: 14, width: 40, height: 40, touchEnabled: false }),
    richLabel(`count${k}` as const, { look: 'onPaper', x: 108, y: 22, width: 150, fit: true }),
    button(name, { x: 44, y: 60, width: 220, kind }, ...dot),
    label(`getLb${k}` as const, { look: 'noteOnPaper', size: 18, x: 74, y: 130 }),
    label(`get${k}` as const, { look: 'gainOnPaper', size: 18, x: 168, y: 130 }),
  );

const RecruitPanelSkin = skin(
  'RecruitPanelSkin',
  SCREEN,
  group('hall', { left: 0, right: 0, top: HEADER, bottom: BOTTOM_BAR + WAYS_HEIGHT + OFFERS_HEIGHT }),
  group(
    'grpTop',
    { left: 0, right: 0, top: HEADER, height: 420 },
    signButton('exchangeBtn', { up: '218_json.points', x: 16, y: 10 }, redDot('exchangeNote')),
    amount('countLb', { x: 8, y: 98, width: 94, icon: 'zhaomujifen_png' }),
    bundle(
      signButton('tiersBtn', { up: '218_json.tiers', x: 16, y: 150 }, redDot('tiersDot')),
      amount('tiersPoints', {
        ground: 'tiersPointsGround',
        x: 8,
        y: 238,
        width: 94,
        icon: 'zhaomujifen_png',
      }),
    ),
    signButton('viewBtn', { up: '218_json.heroes', x: 548, y: 10 }),
    signButton('gailvBtn', { up: '218_json.odds', x: 548, y: 104 }),
    signButton('tujianBtn', { up: '218_json.book', x: 548, y: 198 }),
  ),
  group(
    'grpBot',
    { left: 0, right: 0, bottom: BOTTOM_BAR + WAYS_HEIGHT, height: OFFERS_HEIGHT },
    veil({ x: 40, width: 560, y: 0 }),
    veil({ x: 40, width: 560, y: 38 }),
    richLabel('surePromise', {
      look: 'note',
      x: 60,
      y: 5,
      width: 520,
      align: 'center',
      fit: true,
      touchEnabled: false,
    }),
    richLabel('tenPromise', {
      look: 'note',
      x: 60,
      y: 43,
      width: 520,
      align: 'center',
      fit: true,
      touchEnabled: false,
    }),
    paper(
      { y: 80, height: 178 },
      divider({ x: 315, y: 18, width: 142, angle: 90 }),
      offer(0, 'recruitBtn', 'claim', redDot('recruitNote')),
      offer(1, 'allBtn', 'main'),
    ),
    group('vip', { y: 91 }),
  ),
);

const ONE_DRAW = 0;
const TEN_DRAWS = 1;
const PINK_COLOR = '#F773FF';
const LACKING_COLOR = '#b3261a';
/** From this many points on, the button of the shop that takes them has a red dot. */
const POINTS_FOR_SHOP = 50;
/** Places of the two signs that show a bonus period, and of the time that it still lasts, in `vip`. */
const marks = [
  { x: 90, y: 80, scale: 0.6 },
  { x: 370, y: 80, scale: 0.6 },
];
const BADGE = { x: 530, y: -325 };
/** How far the cards float from the middle of the hall. They leave room for the plates of the shops. */
const CARDS = { x: 14, y: 38 };
/** Height of the hall at which the cards have their natural size. */
const CARDED_HEIGHT = 650;

/** Normal and high draws: their prices, what they bring, and buttons that lead to the shops and the list of heroes. */
export class RecruitPanel extends skinned(UIPanel, RecruitPanelSkin) {
  /** The kind of draw that the panel shows. */
  type = PREMIUM;
  private badge?: HdAddTimeRender;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.setTexts();
    this.listen();
    const role = RoleData.instance;
    this.hear(HongDianData.instance, ['update'], () => this.update());
    this.hear(role, ['hero_point'], () => this.showPoints());
    this.hear(BagData.instance, ['update'], () => this.update());
    this.hear(role, ['friendly'], () => this.update());
  }

  private setTexts(): void {
    const names = {
      viewBtn: 1002918 /* 英雄一览 */,
      gailvBtn: 1002941 /* 招募概率 */,
      tujianBtn: 1006200 /* 图鉴 */,
      exchangeBtn: 1011420 /* 积分商店 */,
      tiersBtn: 1011421 /* 特权商店 */,
    };
    for (const [name, text] of Object.entries(names)) this[name as keyof typeof names].text = getLanguage(text);
    this.allBtn.text = getLanguage(1002901 /* 招募十次 */);
    this.getLb0.text = this.getLb1.text = getLanguage(1003417 /* 获得积分： */);
    this.get0.text = `x${tunedText(Tuning.recruitPoints[0])}`;
    this.get1.text = `x${tunedText(Tuning.recruitPoints[1])}`;
  }

  private listen(): void {
    this.recruitBtn.on(TAP, () => drawOne(this.type));
    this.allBtn.on(TAP, () => drawTen(this.type));
    this.viewBtn.on(TAP, () => RecruitViewPanel.instance.show(this.type === NORMAL ? 0 : 2));
    this.gailvBtn.on(TAP, () =>
      // “优良英雄：60% 精锐英雄：32…” “绝世英雄：84% 神话英雄：14…” “招募概率”
      RulePanel.instance.show(this.type === NORMAL ? 1002942 : 1002943, 0, getLanguage(1002941)),
    );
    this.tujianBtn.on(TAP, () => visit(`1,${UI_ID_TUJIAN},0`));
    this.exchangeBtn.on(TAP, () => RecruitShopPanel.instance.show(8));
    this.tiersBtn.on(TAP, () => mayEnter(Functions.pointsShop) && visit(`1,${UI_ID_BTBAHDONG},0`));
  }

  override show(): void {
    super.show();
    const { width, height } = this.hall;
    const place = { x: width / 2 + CARDS.x, y: height / 2 + CARDS.y, scale: Math.min(height / CARDED_HEIGHT, 1.1) };
    UIUtil.showMc(this.hall, `zhaomu${this.type}`, { name: 'cards', ...place });
    this.update();
    this.showPoints();
  }

  private update(): void {
    const { list, canNote1, canNote3 } = RecruitData.instance;
    const kind = list[this.type === NORMAL ? 0 : 2];
    if (!kind) return;
    this.recruitNote.visible = this.type === NORMAL ? canNote1 : canNote3;
    // The button is green if the draw costs no gold.
    this.recruitBtn.kind = this.recruitNote.visible ? 'claim' : 'main';
    const pink = (value: string | number) => `<font color="${PINK_COLOR}">${value}</font>`;
    const grade = pink(getLanguage(this.type === NORMAL ? 1002904 /* 绝世 */ : 1002905 /* 神话 */));
    // “再招募{0}次后，必得{1}英雄” “这次必得{0}英雄”
    this.surePromise.markup = kind.num > 0 ? getLanguage(1002902, pink(kind.num), grade) : getLanguage(1002937, grade);
    this.tenPromise.markup = getLanguage(1002903 /* 招募十次，至少得… */, pink(1), grade);
    const isFree = kind.time <= 0;
    this.recruitBtn.text = getLanguage(isFree ? 1002935 /* 免费招募 */ : 1002916 /* 招募一次 */);
    this.countPic0.visible = this.count0.visible = !isFree;
    this.showPrice(ONE_DRAW);
    this.showPrice(TEN_DRAWS);
    this.showBonus();
  }

  /**
   * Shows tokens if they are enough, and else the price in money. For friendship points the amount that the player has
   * stands beside the price. The header shows the gold.
   */
  private showPrice(k: 0 | 1): void {
    const { tokens, goods, held, count } = RecruitData.instance.getPrice(this.type, k === TEN_DRAWS);
    const needed = k === TEN_DRAWS ? 10 : 1;
    const paysTokens = tokens >= needed;
    this[`countPic${k}`].source = paysTokens ? tokenIcons[this.type] : iconOf(goods);
    const label = this[`count${k}`];
    if (paysTokens) label.text = ` ${needed}/${tokens}`;
    else if (this.type === NORMAL) label.runs = AutoUtil.getCountStr(held, count, true, LACKING_COLOR);
    else label.runs = [{ text: String(count), ...(held < count && { color: LACKING_COLOR }) }];
  }

  private showPoints(): void {
    const { hero_point } = RoleData.instance;
    const hasShop = isOpen(Functions.pointsShop);
    this.countLb.text = this.tiersPoints.text = AutoUtil.getNumberStr1(hero_point);
    this.exchangeNote.visible = hero_point >= POINTS_FOR_SHOP;
    this.tiersDot.visible = hasShop && Bt8HdData.instance.getNote();
    for (const part of [this.tiersBtn, this.tiersPointsGround]) part.visible = hasShop;
  }

  /** While high draws are cheaper, shows signs and the time that is left. */
  private showBonus(): void {
    const bonus = this.type === PREMIUM ? HdAddData.instance.getState1(Periods.recruitment) : undefined;
    marks.forEach((place, k) => {
      UIUtil.showMc(this.vip, bonus ? 'huodongAdd' : '', { name: `mark${k}`, animation: 'dianji', ...place });
    });
    if (!bonus) this.badge?.removeFromParent();
    else {
      this.badge ??= new HdAddTimeRender();
      this.badge.position.copyFrom(BADGE);
      this.vip.addChild(this.badge);
      this.badge.data = bonus;
    }
  }
}
