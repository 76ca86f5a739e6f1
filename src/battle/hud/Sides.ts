import type { Image } from '../../engine/image';
import { group, image, label } from '../../engine/kit';
import { bundle, part, skin, skinned, View } from '../../engine/skin';
import { setHero1 } from '../../widgets/heroes/heroCells';
import { WarData } from '../WarData';
import type { PlayerInfoVo } from '../WarReportVo';

/** Width of a full health bar, and the smaller scale at which it is drawn. */
const HEALTH_WIDTH = 203;
const HEALTH_SCALE = 148 / HEALTH_WIDTH;

/** The leader of a side: face, name, level, and the health of the whole side. */
const side = <K extends '0' | '1'>(k: K) => {
  const isFoe = k === '1';
  const x = isFoe ? 394 : 84;
  const face = { x: isFoe ? 556 : 12, y: 12, width: 72, height: 72 };
  const align = isFoe ? 'left' : 'right';
  return bundle(
    image({ source: 'kit_json.lacquer', x: isFoe ? 388 : 40, y: 16, width: 212, height: 66 }),
    label(`nameLb${k}`, { look: 'count', x: x + (isFoe ? 8 : 44), y: 23, width: 106, align, fit: true }),
    label(`lvLb${k}`, { look: 'note', x: x + (isFoe ? 122 : 4), y: 23, width: 34, fit: true }),
    image({ source: 'kit_json.track', x: x + 1, y: 49, width: 154, height: 24 }),
    group(
      `health${k}`,
      { x: x + 4, y: 53, scaleX: HEALTH_SCALE },
      image(`hp${k}`, { source: isFoe ? '3_json.3_11' : '3_json.3_14', width: HEALTH_WIDTH, height: 16 }),
    ),
    image(`maskPic${k}`, face),
    image(`pic${k}`, face),
  );
};

const SidesSkin = skin('SidesSkin', { touchThrough: true, touchChildren: false }, side('0'), side('1'));

/** Both players of a fight between players, with the health of their sides. */
class Sides extends skinned(View, SidesSkin) {
  show(): void {
    const { atkInfo, defInfo, war } = WarData.instance;
    this.showSide('0', atkInfo, atkInfo.name);
    this.showSide('1', defInfo, defInfo.name || (war.foe?.() ?? ''));
  }

  private showSide(k: '0' | '1', info: PlayerInfoVo, name: string): void {
    this[`nameLb${k}`].text = name;
    this[`lvLb${k}`].text = info.lv > 0 ? info.lv : '';
    setHero1(this[`pic${k}`], info.pictureId, this[`maskPic${k}`]);
    info.maxHp = info.hp;
    if (info.curHp && info.curHp > 0) info.hp = info.curHp;
    showHealth(this[`hp${k}`], info);
  }

  /** Called when a fighter of a side was hurt or healed. */
  showHurt(): void {
    const { atkInfo, defInfo, pvpChangeCamp, pvpChangeValue } = WarData.instance;
    const [info, bar] = pvpChangeCamp === 0 ? [atkInfo, this.hp0] : [defInfo, this.hp1];
    info.hp += pvpChangeValue;
    showHealth(bar, info);
  }
}
export const sides = part(Sides);

function showHealth(bar: Image, { hp, maxHp }: PlayerInfoVo): void {
  bar.width = HEALTH_WIDTH * Math.min(1, Math.max(0, hp / (maxHp || 1)));
}
