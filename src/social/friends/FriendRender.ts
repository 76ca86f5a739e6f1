/*
 * Draws the rows of the three friend lists: friends with their gift buttons, players who could be
 * asked, and players who have asked. All of them share the portrait part from showPerson. The rows
 * send nothing themselves; they expose their buttons and states, and FriendPanel reads those of a
 * friend's row to decide what a tap means. A gift's state is computed from the data at each
 * reading, so a refresh is enough to bring a row up to date.
 */
import { ListRenderer } from '../../core/ui/ListRenderer';
import { signButton } from '../../core/ui/SignButton';
import type { Button } from '../../engine/button';
import { button, label } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { MaoXianData } from '../../modes/adventure/MaoXianData';
import { FriendData, type FriendVo, type GiftState, giftState, knowsAdventure } from './FriendData';
import { PERSON, person, presenceOf, showPerson } from './person';

const SIGN = { y: 10, width: 70, look: 'noteOnPaper' } as const;
const GIFT_X = 298;
const ENERGY_X = 368;

const FriendRenderSkin = skin(
  'FriendRenderSkin',
  PERSON,
  person(),
  label('state', { look: 'noteOnPaper', x: 114, y: 69, width: 120, fit: true }),
  signButton('gift', { ...SIGN, up: '224_json.send', x: GIFT_X }),
  signButton('energy', { ...SIGN, up: '224_json.sendEnergy', x: ENERGY_X }),
  signButton('talkBtn', { ...SIGN, up: '224_json.talk', x: 438, textId: 1003823 /* 聊天 */ }),
  signButton('moreBtn', { ...SIGN, up: '224_json.more', x: 508, textId: 1003822 /* 更多 */ }),
);

/**
 * Picture and text for each state. The Record type makes the compiler demand an entry for every
 * GiftState.
 */
const gifts: Record<GiftState, [picture: string, text: number]> = {
  take: ['take', 1003852 /* 收礼 */],
  send: ['send', 1003853 /* 赠礼 */],
  done: ['done', 1003856 /* 已完成 */],
};
const energy: typeof gifts = {
  take: ['takeEnergy', 1003854 /* 收体力 */],
  send: ['sendEnergy', 1003855 /* 送体力 */],
  done: ['doneEnergy', 1003856 /* 已完成 */],
};

function showGift(button: Button, state: GiftState, looks: typeof gifts): void {
  const [picture, text] = looks[state];
  // The disabled look gets the same picture, as 'done' disables the button and would otherwise not
  // show its own.
  button.up = button.disabled = `224_json.${picture}`;
  button.textId = text;
  button.enabled = state !== 'done';
}

/** A friend, with buttons for the gifts. */
export class FriendRender extends skinned(ListRenderer<FriendVo>, FriendRenderSkin) {
  protected refresh(): void {
    const friend = this.data;
    showPerson(this, friend);
    this.state.text = presenceOf(friend);
    this.state.color = friend.isOnline ? '#28721a' : '#643200';
    this.talkBtn.visible = !['M', 'G'].includes(globalThis.NAKpf ?? '');
    this.energy.visible = knowsAdventure(friend);
    // Without the energy button the gift moves from 298 to 368, so that no gap is left before the
    // chat button.
    this.gift.x = this.energy.visible ? GIFT_X : ENERGY_X;
    showGift(this.gift, this.giftState, gifts);
    showGift(this.energy, this.energyState, energy);
  }

  get giftState(): GiftState {
    // Receiving comes before sending: a friend whose gift waits gives 'take' even if the player
    // has already sent one. Once it is received, the state becomes 'done' if one was sent today,
    // else 'send'.
    return giftState(FriendData.instance, this.data.pid);
  }
  get energyState(): GiftState {
    // The adventure keeps its energy gifts in lists of the same names, so the same rule works for
    // both.
    return giftState(MaoXianData.instance, this.data.pid);
  }
}

const FriendAddRenderSkin = skin(
  'FriendAddRenderSkin',
  PERSON,
  person(),
  button('btn', { kind: 'claim', x: 430, y: 20, width: 136 }),
);

/** A player whom the player could ask to be a friend. */
export class FriendAddRender extends skinned(ListRenderer<FriendVo>, FriendAddRenderSkin) {
  protected refresh(): void {
    this.showWho();
    this.btn.textId = 1003807 /* 添加 */;
    // Undoes markAsked, since a row can be given another player.
    this.btn.enabled = true;
  }

  /**
   * Draws only the person, so a caller can update the portrait without resetting the button as
   * refresh does.
   */
  showWho(): void {
    showPerson(this, this.data);
  }

  /** Shows on the row that the player was asked. Only some channels do that. */
  markAsked(): void {
    this.btn.textId = 1003810 /* 已申请 */;
    this.btn.enabled = false;
  }
}

const FriendApplyRenderSkin = skin(
  'FriendApplyRenderSkin',
  PERSON,
  person(),
  label('state', { look: 'noteOnPaper', x: 114, y: 69, width: 182, textId: 1003821 /* 申请加为好友 */, fit: true }),
  button('refuseBtn', { kind: 'second', x: 308, y: 20, width: 126, textId: 1003813 /* 拒绝 */ }),
  button('acceptBtn', { kind: 'claim', x: 442, y: 20, width: 126, textId: 1003814 /* 同意 */ }),
);

/** A player who wants to be a friend. */
export class FriendApplyRender extends skinned(ListRenderer<FriendVo>, FriendApplyRenderSkin) {
  protected refresh(): void {
    showPerson(this, this.data);
  }
}
