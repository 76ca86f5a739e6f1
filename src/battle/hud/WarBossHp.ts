import { ConfigManager } from '../../config/loading/ConfigManager';
import type { Image } from '../../engine/image';
import { image, label } from '../../engine/kit';
import { each, skin, skinned, View } from '../../engine/skin';
import { stopTweens, tween } from '../../engine/tween';
import { frameOf } from '../../widgets/goods/itemCells';
import { WarData } from '../WarData';
import type { FighterVo } from '../WarReportVo';

/** How many lives a boss has, each with a bar of its own over the next one. */
const LIVES = 5;
const FULL_WIDTH = 203;
/** Milliseconds that a whole bar takes to drain. */
const DRAIN_TIME = 120;

const WarBossHpSkin = skin(
  'WarBossHpSkin',
  { width: 290, height: 76, touchEnabled: false, touchChildren: false },
  image({ source: 'kit_json.lacquer', y: 4, width: 240, height: 64 }),
  label('nameLb', { look: 'count', x: 40, y: 13, width: 170, fit: true }),
  image({ source: 'kit_json.track', x: 7, y: 39, width: 209, height: 26 }),
  each('hp', LIVES, (k) => image({ source: `3_json.life${k}`, x: 10, y: 43, width: FULL_WIDTH, height: 18 })),
  image('country', { x: 4, y: 8, width: 34, height: 34 }),
  image('maskPic', { x: 214, width: 76, height: 76 }),
  image('pic', { x: 214, width: 76, height: 76 }),
);

/** The boss's portrait and lives. */
export class WarBossHp extends skinned(View, WarBossHpSkin) {
  private lastIdx = LIVES - 1;
  private boss?: FighterVo;

  /** Shows the state of the boss, who may be a new one. */
  update(): void {
    const boss = WarData.instance.bossVo;
    if (!boss) return;
    // Several bosses share a portrait, so the boss itself is compared.
    const isNew = boss !== this.boss;
    if (isNew) {
      this.boss = boss;
      this.pic.source = `${boss.pic}_png`;
      this.maskPic.source = frameOf(boss.quality);
      this.nameLb.text = boss.name;
      this.nameLb.color = ConfigManager.instance.getColor(boss.quality);
      this.country.visible = boss.country > 0;
      if (boss.country > 0) this.country.source = `ui_json.ui_guo${boss.country}`;
      this.lastIdx = LIVES - 1;
    }
    this.setHp(boss, !isNew);
  }

  setHp({ curHp, maxHp }: Pick<FighterVo, 'curHp' | 'maxHp'>, animated: boolean): void {
    const lives = (curHp / maxHp) * LIVES;
    const life = Math.min(LIVES - 1, Math.max(0, LIVES - Math.ceil(lives)));
    const bars = Array.from({ length: LIVES }, (_, k): Image => this[`hp${k}`]);
    for (const [k, bar] of bars.entries()) {
      stopTweens(bar);
      bar.visible = k === life || k === life + 1;
    }
    // The bar that is shrinking lies above the next one.
    const bar = bars[life];
    this.setChildIndex(bar, this.getChildIndex(this.country) - 1);
    if (bars[life + 1]) bars[life + 1].width = FULL_WIDTH;
    if (life !== this.lastIdx) bar.width = FULL_WIDTH;
    this.lastIdx = life;
    const width = FULL_WIDTH * Math.min(1, lives - (LIVES - 1 - life));
    if (animated) tween<Image>(bar).to({ width }, (width / FULL_WIDTH) * DRAIN_TIME);
    else bar.width = width;
  }
}
