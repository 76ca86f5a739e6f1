import { MonsterGroupDefinition } from '../../battle/tables';
import { getLanguage } from '../../core/text/LanguageManager';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { well } from '../../core/ui/style';
import { powerText } from '../../core/util/AutoUtil';
import { UIUtil } from '../../core/util/UIUtil';
import type { Component } from '../../engine/component';
import { area, group, image, label } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { showFigure } from '../../widgets/heroes/figure';
import { TowerData } from './TowerData';
import type { TowerVo } from './tables';

export const FLOOR = { width: 560, height: 140 };
const MOST_HEIGHT = 106;
const FEET = { x: 136, y: 126 };

const middle = { top: 0, bottom: 2, align: 'center', verticalAlign: 'middle', fit: true } as const;

const TowerRenderSkin = skin(
  'TowerRenderSkin',
  { ...FLOOR, touchThrough: true },
  image('light', { source: '226_json.light', x: 16, y: -4, touchEnabled: false }),
  group('foe', { ...FLOOR, touchEnabled: false, touchChildren: false }),
  image('cleared', { source: '226_json.cleared', x: 214, y: 48, touchEnabled: false }),
  image('winnable', { source: '226_json.winnable', x: 178, y: 4, touchEnabled: false }),
  well(
    'floor',
    { x: 204, y: 111, width: 96, height: 36, touchEnabled: false },
    label('floorLb', { look: 'body', left: 8, right: 8, ...middle }),
  ),
  well(
    'strength',
    { x: 302, y: 111, width: 112, height: 36, touchEnabled: false },
    image('swords', { source: 'ui_json.ui_7', x: 8, y: 6, width: 24, height: 24 }),
    label('zdl', { look: 'value', size: 20, left: 34, right: 10, ...middle }),
  ),
  area('attack', { x: 236, y: 26, width: 76, height: 76, touchChildren: false }),
  area('chest', { x: 244, y: 28, width: 78, height: 78, touchChildren: false }),
  area('won', { x: 232, y: 6, width: 100, height: 100, touchChildren: false }),
);

/** Places of the parts if the enemy stands on the right. They keep clear of the enemy below, who stands on the left. */
const mirrored = {
  light: 304,
  cleared: 230,
  winnable: 318,
  floor: 192,
  strength: 292,
  attack: 248,
  chest: 238,
  won: 228,
};

/** A floor with its enemies and their power. The next floor has a button to fight, and each fifth one has a chest. */
export class TowerRender extends skinned(ListRenderer<TowerVo>, TowerRenderSkin) {
  private isOnRight = false;

  /** Moves the enemy to the right. On the other floors, enemies stand on the left. */
  turn(): void {
    this.isOnRight = true;
    for (const [name, x] of Object.entries(mirrored)) this[name as keyof typeof mirrored].x = x;
  }

  protected refresh(): void {
    const tower = TowerData.instance;
    const { level: floor, monster_group, boss } = this.data;
    const { level: cleared = 0, bossReward = 0 } = tower.myTower ?? {};
    const { group_config } = MonsterGroupDefinition.instance.getVo(monster_group);
    this.zdl.text = powerText(tower.getFighting(group_config));
    const isNext = floor === tower.nextFloor;
    this.winnable.visible = isNext && tower.getfighting1();
    const isWon = boss === 1 && bossReward === 1 && floor === cleared;

    this.floorLb.text = floor + getLanguage(1003312 /* 层 */);
    this.light.visible = isNext;
    this.cleared.visible = floor <= cleared && !isWon;
    this.strength.visible = floor > cleared;
    const x = this.isOnRight ? FLOOR.width - FEET.x : FEET.x;
    const leader = isWon ? undefined : tower.getBossID(group_config);
    showFigure(this.foe, leader, { x, y: FEET.y, room: MOST_HEIGHT, looksRight: !this.isOnRight });
    this.showClip(this.attack, 'gongjitexiao', isNext, 0.76);
    // The chest moves aside for the button to fight, and for the mark of a cleared floor.
    const isAside = isNext || floor <= cleared;
    this.showClip(this.chest, 'xiaobaoxiang', boss === 1 && !isWon, isAside ? 0.6 : 1);
    this.showClip(this.won, 'boxmc1', isWon);
    this.chest.x = (this.isOnRight ? mirrored.chest : 244) + (isAside ? 84 * (this.isOnRight ? -1 : 1) : 0);
  }

  private showClip(place: Component, name: string, isShown: boolean, scale = 1): void {
    place.visible = isShown;
    const clip = UIUtil.showMc(place, isShown ? name : '', { name, x: place.width / 2, y: place.height / 2 });
    clip?.scale.set(scale);
  }
}
