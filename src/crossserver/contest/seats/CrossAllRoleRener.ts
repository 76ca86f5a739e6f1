/*
 * Draws one seat of the mountain in one of three forms: face down, free to take, or held by a
 * player. Everything is worked out anew in show from the seat's data, the player's own place and
 * the time of protection. The list calls it through refresh, and the protection clock calls it
 * again when it runs out, so each call must set every part, also those to be hidden.
 */
import { EffectUtil } from '../../../core/anim/EffectUtil';
import { getLanguage } from '../../../core/text/LanguageManager';
import { countDown, stopCountdown, timeLeft } from '../../../core/time/countdown';
import { TimeUtil } from '../../../core/time/TimeUtil';
import { ListRenderer } from '../../../core/ui/ListRenderer';
import { well } from '../../../core/ui/style';
import { UIUtil } from '../../../core/util/UIUtil';
import { button, group, image, label } from '../../../engine/kit';
import { skin, skinned } from '../../../engine/skin';
import { RoleData } from '../../../player/RoleData';
import { showPlayer } from '../../../widgets/heroes/figure';
import { rankMark } from '../../../widgets/ranks/RankRow';
import { type CrossAllRoleVo, CrossServiceData } from '../CrossServiceData';
import { fullName } from '../people';

/**
 * Also the measure for figures: show compares the real height of a card with this one.
 */
export const CARD = { width: 204, height: 162 };
/** Place of the feet, and the room above them. */
const FEET = { x: 102, y: 116, room: 100 };
const quiet = { touchEnabled: false, touchChildren: false };

const CrossAllRoleRenerSkin = skin(
  'CrossAllRoleRenerSkin',
  CARD,
  image('ground', { left: 0, right: 0, top: 0, bottom: 0 }),
  image('back', { source: '240_json.ask', centerX: 0, centerY: 0, touchEnabled: false }),
  image('free', { source: '240_json.free', centerX: 0, centerY: -24, touchEnabled: false }),
  group('person', { bottom: 0, ...CARD, ...quiet }),
  rankMark('rank', { x: 4, y: 6, scaleX: 0.76, scaleY: 0.76 }),
  label('nameLb', { look: 'count', left: 8, right: 8, bottom: 12, align: 'center', fit: true, touchEnabled: false }),
  label('lb', { look: 'gain', size: 20, right: 14, top: 12, textId: 1007405 /* 占领 */, touchEnabled: false }),
  well(
    'safe',
    { x: 80, y: 10, width: 114, height: 30, ...quiet },
    label('time', { look: 'gain', size: 18, left: 6, right: 6, top: 4, align: 'center', fit: true }),
  ),
  button('btn', { kind: 'claim', centerX: 0, bottom: 12, width: 124, height: 52, textId: 1007405 /* 占领 */ }),
);

/** A seat of the mountain: still under its card, free, or with its holder. */
export class CrossAllRoleRener extends skinned(ListRenderer<CrossAllRoleVo>, CrossAllRoleRenerSkin) {
  protected override childrenCreated(): void {
    this.rank.number.look = 'heading';
  }

  protected refresh(): void {
    this.show();
  }

  show(): void {
    const seats = CrossServiceData.instance;
    const { rank = 0, pid, picture, proTime, battle } = this.data;
    const isTurned = seats.isTurned(this.data);
    const isOwn = !!pid && String(pid) === String(RoleData.instance.pid);
    // A larger number is a lower place. A player who holds seat 5 can't claim seat 8, while with
    // loc 0, no seat at all, no seat counts as worse.
    const isWorse = seats.loc > 0 && rank > seats.loc;
    const isSafe = timeLeft(proTime) > 0;
    // Name, figure and effects hang on this, so a card still face down gives away nothing about
    // its holder.
    const hasHolder = isTurned && !!pid;
    this.ground.source = isTurned ? 'kit_json.lacquer' : '240_json.back';
    this.back.visible = !isTurned;
    this.rank.visible = isTurned;
    this.rank.show(rank);
    this.free.visible = isTurned && !pid;
    this.btn.visible = isTurned && !pid && !isWorse;
    this.nameLb.text = hasHolder ? fullName(this.data) : '';
    // The mark shows just on seats worth taking now: held by someone else, not below the player's
    // own and not protected.
    this.lb.visible = hasHolder && !isOwn && !isWorse && !isSafe;
    // A higher card has room for a larger figure.
    const size = this.height / CARD.height;
    // A card 243 high gives size 1.5, thus room 150 and scale 1.23. The feet stay at the same
    // point.
    const stand = { ...FEET, room: FEET.room * size, scale: 0.82 * size };
    // A picture of -1 stands for nobody, as in NOBODY; a holder without a picture gets 0 instead.
    showPlayer(this.person, { pictureId: hasHolder ? (picture ?? 0) : -1, titleId: 0 }, stand);
    const ring = { ...FEET, name: 'ring', scale: 0.9, index: 0 };
    UIUtil.showMcFlash(this.person, hasHolder && isOwn ? 'quanfuguanquan' : '', ring);
    UIUtil.showMcFlash(this.person, hasHolder && isSafe ? 'baohuzhao' : '', {
      name: 'shield',
      x: 102,
      y: 74,
      scale: 0.8,
    });
    UIUtil.showMc(this.person, hasHolder && battle ? 'gongjitexiao' : '', { name: 'fight', x: 102, y: 84, scale: 0.9 });
    this.safe.visible = hasHolder && isSafe;
    // Comes before the check, so a card that no longer shows a protected holder loses its old
    // clock too.
    stopCountdown(this.time);
    if (this.safe.visible)
      countDown(this.time, proTime ?? 0, {
        text: (left) => `${getLanguage(1007425 /* 保护 */)} ${TimeUtil.format(left)}`,
        // Redraws the whole card, as the end of protection removes the shield and may bring up the
        // mark for a seat to take.
        done: () => this.show(),
      });
  }

  /** Plays a light on the card before it turns. */
  flash(): void {
    // Takes the middle from the real height, as cards can be higher than CARD, and turns it into
    // global coordinates for the effect.
    const { x, y } = this.toGlobal({ x: CARD.width / 2, y: this.height / 2 });
    EffectUtil.showEft('equip_mc_ll', x, y);
  }
}
