/*
 * Offers two separate gifts: one of two heroes for staying online, and goods for recharging
 * enough. What is claimed, paid or due comes from the activity records through `Bt8HdData`; the
 * dialog itself keeps only the hero that the player has tapped. `fill` redraws everything when the
 * records change, and two countdowns keep the times current in between. Both claim methods check
 * their conditions again at the tap, because a button that refuses can still be tapped and should
 * then say why.
 */
import { ActivityData } from '../../activity/hub/ActivityData';
import { getRewards } from '../../config/formats/rewards';
import { Halls } from '../../config/halls';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { countDown, timeLeft } from '../../core/time/countdown';
import { TimeUtil } from '../../core/time/TimeUtil';
import { Dialog } from '../../core/ui/Dialog';
import { popup } from '../../core/ui/popup';
import { paperInner, SCREEN } from '../../core/ui/style';
import { UIUtil } from '../../core/util/UIUtil';
import { TAP } from '../../engine/component';
import { button, group, image, label } from '../../engine/kit';
import { single } from '../../engine/single';
import { bundle, skin, skinned } from '../../engine/skin';
import { claim } from '../../widgets/events/PackRow';
import { tint } from '../../widgets/goods/itemCells';
import { ShopDefinition } from '../tables';
import { Bt8HdData } from './Bt8HdData';

const TOO_EARLY = 100271 /* 时间还没有到 */;
const NOBODY_CHOSEN = 100270 /* 请先选一位英雄 */;
const TOO_LITTLE = 100269 /* 充值金额还不够 */;

/**
 * Each number is both the ending of the skin parts, as in `ground0`, and the position of the
 * hero's goods in the shop `Halls.staying`. `as const` keeps the literal types, so that names such
 * as `ground${k}` are known parts.
 */
const CHOICES = [0, 1] as const;
const line = { left: 24, right: 24, align: 'center', fit: true } as const;
const buttonPlace = { width: 230, height: 68 } as const;

/**
 * The places are 280 apart and 272 wide: the first covers x 16 to 288, the second 296 to 568.
 */
const choice = <const K extends 0 | 1>(k: K) =>
  bundle(
    paperInner(`ground${k}`, { x: 16 + k * 280, y: 96, width: 272, height: 290 }),
    group(`role${k}`, { x: 16 + k * 280, y: 96, width: 272, height: 290 }),
    label(`name${k}`, {
      look: 'headingOnPaper',
      size: 24,
      x: 28 + k * 280,
      y: 350,
      width: 248,
      align: 'center',
      fit: true,
    }),
  );

const Bt8HdPanelSkin = skin(
  'Bt8HdPanelSkin',
  SCREEN,
  popup(
    'panel',
    { height: 640, textId: 1008225 /* 在线好礼 */ },
    label('note', { look: 'onPaper', y: 58, ...line, textId: 1008224 /* 等上半小时，两位… */ }),
    choice(0),
    choice(1),
    image('frame', { source: 'kit_json.chosen', width: 284, height: 302, y: 90, touchEnabled: false }),
    label('heroTime', { look: 'warningOnPaper', y: 398, ...line }),
    button('heroBtn', { centerX: 0, y: 430, ...buttonPlace, kind: 'claim', textId: 1008206 /* 领取英雄 */ }),
    button('heroTaken', {
      centerX: 0,
      y: 430,
      ...buttonPlace,
      kind: 'second',
      enabled: false,
      textId: 1008213 /* 已领取 */,
    }),
    label('giftCondition', { look: 'onPaper', x: 28, y: 520, width: 300, fit: true }),
    label('paidSoFar', { look: 'noteOnPaper', x: 28, y: 552, width: 300, fit: true }),
    button('giftBtn', { right: 24, y: 514, ...buttonPlace, kind: 'claim', textId: 1008207 /* 领取好礼 */ }),
    button('giftTaken', {
      right: 24,
      y: 514,
      ...buttonPlace,
      kind: 'second',
      enabled: false,
      textId: 1008214 /* 已领取 */,
    }),
    label('giftTime', { look: 'noteOnPaper', y: 596, ...line }),
  ),
);

/**
 * Players who stay online for half an hour can choose one of two heroes. They get another gift if they recharge in that
 * time.
 */
export class Bt8HdPanel extends skinned(Dialog, Bt8HdPanelSkin) {
  static get instance(): Bt8HdPanel {
    return single(Bt8HdPanel);
  }

  /** The chosen hero. Undefined until the player has chosen. */
  private chosen?: 0 | 1;

  private get state(): Bt8HdData {
    return Bt8HdData.instance;
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    for (const k of CHOICES) this[`ground${k}`].on(TAP, () => this.choose(k));
    this.heroBtn.on(TAP, () => this.claimHero());
    this.giftBtn.on(TAP, () => this.claimMore());
    // Claims are listened to as well, since they swap the claim buttons for the disabled ones.
    this.display(ActivityData.instance, ['update', 'claims'], this.fill);
  }

  override show(): void {
    // The one instance is used again each time, so the choice from the last time has to be dropped
    // before the dialog appears.
    this.choose(undefined);
    super.show();
  }

  private choose(chosen: 0 | 1 | undefined): void {
    this.chosen = chosen;
    this.frame.visible = chosen !== undefined;
    // Compared with undefined because 0 is a valid choice. The frame reaches 6 beyond the ground
    // on each side: x 10 against 16, or 290 against 296.
    if (chosen !== undefined) this.frame.x = 10 + chosen * 280;
  }

  private fill(): void {
    const { state } = this;
    // The events can end while the dialog is open. It then closes, and nothing below is drawn.
    if (!state.isOn) {
      this.hide();
      return;
    }
    for (const k of CHOICES) {
      // Only the first reward of the goods is drawn as the hero. The shop needs goods at both
      // positions, or reading `reward` fails.
      const [hero] = getRewards(ShopDefinition.instance.getShopBuyType(Halls.staying)[k].reward);
      UIUtil.showMcFlash(this[`role${k}`], 'quanfuguanquan', { x: 136, y: 226, scale: 1.1 });
      const figure = UIUtil.showMc(this[`role${k}`], `${hero.pic}_l`, { name: 'role', x: 136, y: 230, scale: 0.42 });
      // A negative x scale mirrors the second figure. Its size stays the same, so the number has
      // to match the scale above.
      if (figure && k === 1) figure.scale.x = -0.42;
      this[`name${k}`].text = hero.name;
      tint(this[`name${k}`], hero.quality);
    }
    countDown(this.heroTime, state.onlineEnd, {
      text: (left) => {
        // Set inside the countdown, so that the button becomes ready when the time runs out, even
        // if no record changes at that moment.
        this.heroBtn.refuses = left > 0;
        // “后可选一位” “时间已到，选一位吧”
        return left > 0 ? `${TimeUtil.format(left)} ${getLanguage(1008210)}` : getLanguage(1008212);
      },
    });
    // Without a record the end is 0, which reads as an event that is over.
    const ends = ActivityData.instance.actList[Halls.staying]?.endTime ?? 0;
    countDown(this.giftTime, ends, {
      // “活动剩余：” “{0}天{1}小时” “已结束”
      text: (left) => getLanguage(1008208) + (left > 0 ? TimeUtil.formatDays(left, 1008209) : getLanguage(1008221)),
    });
    const { goods, rmb, isClaimed } = state.recharge;
    this.giftCondition.text = getLanguage(1008211 /* 活动期间充值{0… */, goods.condition);
    this.paidSoFar.text = getLanguage(1008215 /* 已充值{0}元 */, rmb);
    // Claiming either hero counts for both, as `isOnlineClaimed` looks for any claimed goods in
    // the shop. The other hero can't be claimed afterwards.
    this.heroBtn.visible = !state.isOnlineClaimed;
    this.heroTaken.visible = state.isOnlineClaimed;
    this.giftBtn.visible = !isClaimed;
    // A sum equal to the condition is enough, as in `claimMore` and in `getNote2`.
    this.giftBtn.refuses = rmb < goods.condition;
    this.giftTaken.visible = isClaimed;
  }

  private claimHero(): void {
    // The time is checked first, so a player who is too early hears that even without a choice.
    // The choice is compared with undefined, since a plain truth test would reject hero 0.
    if (timeLeft(this.state.onlineEnd) > 0) ErrorCode.addCode(TOO_EARLY);
    else if (this.chosen === undefined) ErrorCode.addCode(NOBODY_CHOSEN);
    else claim(ShopDefinition.instance.getShopBuyType(Halls.staying)[this.chosen]);
  }

  private claimMore(): void {
    const { goods, rmb } = this.state.recharge;
    if (rmb < goods.condition) ErrorCode.addCode(TOO_LITTLE);
    else claim(goods);
  }
}
