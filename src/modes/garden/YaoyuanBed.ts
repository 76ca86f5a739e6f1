import { Items } from '../../config/items';
import { ItemDefinition } from '../../config/tables/ItemDefinition';
import { countDown, stopCountdown, timeLeft } from '../../core/time/countdown';
import { TimeUtil } from '../../core/time/TimeUtil';
import { clockWell, filling, plusButton, well } from '../../core/ui/style';
import { UIUtil } from '../../core/util/UIUtil';
import { button, image, label } from '../../engine/kit';
import { part, skin, skinned, View } from '../../engine/skin';

/** Middle of the disc that shows what is ripe. */
const MIDDLE = { x: 125, y: 48 };

const YaoyuanBedSkin = skin(
  'YaoyuanBedSkin',
  { width: 250, height: 140, touchThrough: true },
  image('crop', { x: -5, y: 0, touchEnabled: false }),
  button(
    'btn',
    { kind: 'plain', up: '214_json.disc', x: 87, y: 10, width: 76, height: 76 },
    image('herb', { x: 15, y: 15, width: 46, height: 46 }),
  ),
  well(
    'name',
    { x: 37, y: 98, width: 176, height: 32, touchEnabled: false },
    label('lb as cropLb', {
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
  /** In seconds since 1970; 0 if it is ripe. */
  ripeAt: number;
  /** Whether there is something to take. */
  isDue: boolean;
  /** Called when the herbs have just become ripe. */
  ripened?: () => void;
}

/** A bed of the garden: what has grown there, or how long it still needs. */
export class YaoyuanBed extends skinned(View, YaoyuanBedSkin) {
  show({ place, output, most, ripeAt, isDue, ripened }: Bed): void {
    const isGrowing = timeLeft(ripeAt) > 0;
    const { name, pic } = ItemDefinition.instance.getVo(Items.herb + place);
    // The server doesn't tell when others' beds are ripe: those without herbs count as growing.
    const isSown = isGrowing || output <= 0;
    this.crop.source = `214_json.${isSown ? 'sown' : 'ripe'}${place}`;
    this.herb.source = `${pic}_png`;
    this.btn.visible = !isSown;
    this.name.visible = !isGrowing;
    this.cropLb.text = `${name} ${output}/${most}`;
    this.timeGround.visible = this.add.visible = isGrowing;
    UIUtil.showMcFlash(this, isDue ? 'HerbsMc_mc' : '', { x: MIDDLE.x, y: 90, name: 'glitter', index: 1 });
    UIUtil.showMc(this, isDue ? 'yaoyuandianji' : '', { ...MIDDLE, name: 'due', index: 1 });
    stopCountdown(this.time);
    if (isGrowing) countDown(this.time, ripeAt, { text: (left) => TimeUtil.format(left, true), done: ripened });
  }
}
export const bed = part(YaoyuanBed);
