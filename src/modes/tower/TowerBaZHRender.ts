/*
 * Draws one seat of the tower in the list. `refresh` fills in what the row fixes, the floor and
 * the income, and then calls `show` for everything that can change: the lord, the colours, and the
 * button or hint. The panel calls `show` alone when lords or pictures change. Whether the seat is
 * the player's own is decided by `TowerData.level`, not by the row's lord.
 */
import { getRewards } from '../../config/formats/rewards';
import { getLanguage } from '../../core/text/LanguageManager';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { card, cards } from '../../core/ui/style';
import { powerText } from '../../core/util/AutoUtil';
import { button, image, label, list, richLabel } from '../../engine/kit';
import { row } from '../../engine/layouts';
import { skin, skinned } from '../../engine/skin';
import { RoleData } from '../../player/RoleData';
import { PlainAward } from '../../widgets/goods/itemCells';
import { setHero1 } from '../../widgets/heroes/heroCells';
import { SingleRoleData } from '../profiles/SingleRoleData';
import { TowerData } from './TowerData';
import type { TowerLordVo } from './tables';

const EMPTY = '226_json.226_6';
/**
 * Parts with this let taps through. The strip and the number overlap the lower edge of `pic`, and
 * the panel compares the tapped target with `pic` itself.
 */
const still = { touchEnabled: false };

const TowerBaZHRenderSkin = skin(
  'TowerBaZHRenderSkin',
  { width: 592, height: 124 },
  card('bg'),
  image('frame', { source: 'ui_json.ui_53', x: 14, y: 14, width: 88, height: 88, ...still }),
  image('pic', { source: EMPTY, x: 14, y: 14, width: 88, height: 88 }),
  image({ source: 'kit_json.well', x: 14, y: 84, width: 88, height: 30, ...still }),
  label('bznum', { look: 'count', x: 18, y: 86, width: 80, align: 'center', fit: true, ...still }),
  image('seat', { source: '226_json.seat', x: 136, y: 26, ...still }),
  label('nameLb', { look: 'onPaper', x: 114, y: 20, width: 128, fit: true, ...still }),
  image('zdlImg', { source: 'ui_json.ui_7', x: 114, y: 62, width: 26, height: 26, ...still }),
  label('zdl', { look: 'noteOnPaper', x: 146, y: 62, width: 90, fit: true, ...still }),
  label('lb', { look: 'noteOnPaper', x: 256, y: 8, width: 120, textId: 1002529 /* 奖励 */, ...still }),
  list('list', {
    x: 256,
    y: 36,
    scaleX: 0.74,
    scaleY: 0.74,
    itemRenderer: () => PlainAward,
    layout: row({ hgap: 8 }),
  }),
  button('btn', { x: 428, y: 30, width: 152 }),
  image('lock', { source: 'kit_json.lock', x: 484, y: 18, width: 40, height: 40, ...still }),
  richLabel('intor', { look: 'noteOnPaper', x: 420, y: 62, width: 168, align: 'center', ...still }),
);

/** A seat, with its lord, its income, and whether the player can take it. */
export class TowerBaZHRender extends skinned(ListRenderer<TowerLordVo>, TowerBaZHRenderSkin) {
  protected refresh(): void {
    const { need_level, reward } = this.data;
    this.bznum.text = need_level + getLanguage(1003312 /* 层 */);
    this.list.dataProvider = getRewards(reward);
    this.show();
  }

  /**
   * Goes by the row alone. The player's own seat can count as empty here, since `move` clears its
   * row, so `show` checks for that seat separately.
   */
  get isOccupied(): boolean {
    const { fightingScore, occupyLevel } = this.data;
    return fightingScore > 0 && occupyLevel > 0;
  }

  /** Shows the present lord. */
  show(): void {
    const tower = TowerData.instance;
    const { need_level, roleName, fightingScore, pid } = this.data;
    const isOwn = need_level === tower.level;
    // If the player has won 25 floors, a seat that needs 20 gets the button, and one that needs 30
    // gets the lock and the hint.
    const isReached = (tower.myTower?.level ?? 0) >= need_level;
    const role = RoleData.instance;

    const isHeld = isOwn || this.isOccupied;
    for (const part of [this.nameLb, this.zdl, this.zdlImg]) part.visible = isHeld;
    this.seat.visible = !isHeld;
    // The row may lack the player's own details, so name, power and picture of the own seat come
    // from the player's data.
    this.nameLb.text = isOwn ? role.nickName : roleName;
    this.zdl.text = powerText(isOwn ? tower.fightingScore : fightingScore);
    if (isHeld) setHero1(this.pic, isOwn ? role.pictureId : SingleRoleData.instance.getsingle(pid).pictureId);
    else this.pic.source = EMPTY;

    // The own seat is tested first, as it has usually been reached too.
    this.bg.source = isOwn ? cards.chosen : isReached ? cards.open : cards.done;
    this.lock.visible = !isOwn && !isReached;
    this.btn.visible = !isOwn && isReached;
    // The button is hidden on the own seat, so `isHeld` means another lord here: fight for the
    // seat, or else just take it.
    this.btn.kind = isHeld ? 'main' : 'claim';
    this.btn.text = getLanguage(isHeld ? 1003311 /* 挑战 */ : 1003313 /* 入座 */);
    this.intor.visible = !this.btn.visible;
    // The own seat has no lock above the text, so the text moves up.
    this.intor.y = isOwn ? 46 : 62;
    this.intor.markup = isOwn
      ? `<font color="#28721a">${getLanguage(1003306 /* 我的席位 */)}</font>`
      : `${getLanguage(1003314 /* 通关 */)}<font color="#c8301a">${need_level}</font>${getLanguage(1003315 /* 层 */)}`;
  }
}
