import { Items } from '../../config/items';
import { ItemDefinition } from '../../config/tables/ItemDefinition';
import { getLanguage } from '../../core/text/LanguageManager';
import { countDown, stopCountdown, timeLeft } from '../../core/time/countdown';
import { TimeUtil } from '../../core/time/TimeUtil';
import { clockWell, filling, plusButton, well } from '../../core/ui/style';
import { UIUtil } from '../../core/util/UIUtil';
import { button, image, label } from '../../engine/kit';
import { part, skin, skinned, View } from '../../engine/skin';

/** Middle of the round picture that shows the ripe herb. */
const MIDDLE = { x: 125, y: 48 };

const names = [1002403 /* 青灵草 */, 1002404 /* 赤焰花 */, 1002401 /* 紫玉菇 */, 1002402 /* 金丝参 */];

const YaoyuanBedSkin = skin(
  'YaoyuanBedSkin',
  { width: 250, height: 140, touchThrough: true },
  image('crop', { x: -5, y: 0, touchEnabled: false }),
  button(
    'btn',
    { kind: 'plain', up: '214_json.disc', x: 87, y: 10, width: 76, height: 76 },
    image('herb', { x: 15, y: 10, width: 46, height: 46 }),
    label('herbName', { look: 'count', size: 18, left: -20, right: -20, bottom: -4, align: 'center' }),
  ),
  well(
    'yield',
    { x: 37, y: 98, width: 176, height: 32, touchEnabled: false },
    label('cropLb', {
      look: 'count',
      size: 20,
      ...filling(),
    }),
  ),
  clockWell('time', { ground: 'timeGround', x: 30, y: 70, width: 156 }),
  plusButton('add', { x: 174, y: 64, width: 48, height: 48 }),
);

interface Bed {
  /** Number of the bed. */
  place: number;
  output: number;
  most: number;
  /** When the bed is ripe, in seconds since 1970. 0 if it is ripe already. */
  ripeAt: number;
  /** Whether the player can take herbs. */
  isDue: boolean;
  /** Called when the herbs get ripe. */
  ripened?: () => void;
}

/** A bed of the garden. It shows the ripe herbs, or how long they still need. */
export class YaoyuanBed extends skinned(View, YaoyuanBedSkin) {
  show({ place, output, most, ripeAt, isDue, ripened }: Bed): void {
    const isGrowing = timeLeft(ripeAt) > 0;
    // The server doesn't say when other players' beds are ripe. A bed without herbs counts as growing.
    const isSown = isGrowing || output <= 0;
    this.crop.source = `214_json.${isSown ? 'sown' : 'ripe'}${place}`;
    this.herb.source = `${ItemDefinition.instance.getVo(Items.herb + place).pic}_png`;
    this.herbName.text = getLanguage(names[place]);
    this.btn.visible = !isGrowing;
    this.yield.visible = !isGrowing;
    this.cropLb.text = `${getLanguage(1002414 /* 收成： */)}${output}/${most}`;
    this.timeGround.visible = this.add.visible = isGrowing;
    UIUtil.showMcFlash(this, isDue ? 'HerbsMc_mc' : '', { x: MIDDLE.x, y: 90, name: 'glitter', index: 1 });
    UIUtil.showMc(this, isDue ? 'yaoyuandianji' : '', { ...MIDDLE, name: 'due', index: 1 });
    stopCountdown(this.time);
    if (!isGrowing) return;
    const text = (left: number) => `${getLanguage(1002415 /* 还要 */)} ${TimeUtil.format(left)}`;
    countDown(this.time, ripeAt, { text, done: ripened });
  }
}
export const bed = part(YaoyuanBed);
