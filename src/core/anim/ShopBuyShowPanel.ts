import { Image } from '../../engine/image';
import { single } from '../../engine/single';
import { Stage } from '../../engine/stage';
import { tween } from '../../engine/tween';

/** Icons that have landed and can fly again. */
class IdleIcons {
  readonly list: Image[] = [];
}

/** The bag's button in the bar below. */
const toBag = () => ({ x: 228, y: Stage.instance.height - 100 });

/** Lets what the player has gained fly to where it is counted. An icon is a resource key, as "gold_png". */
export class ShopBuyShowPanel {
  /** Items fly to the bag, dragon coins to the upper edge. */
  static show(icon: string, count: number): void {
    const { width } = Stage.instance;
    const from = { x: width / 2 - 100, y: 530 };
    if (icon === 'dragon_coin_png') fly(icon, Math.min(count, 10), from, { x: width - 180, y: 10 });
    else fly(icon, Math.min(count, 5), from, toBag());
  }

  /** The player's money: gold is kind 2 and flies to the upper edge. */
  static show1(icon: string, count: number, kind: number): void {
    const { width, height } = Stage.instance;
    const to = kind === 2 ? { x: width - 360, y: 10 } : toBag();
    fly(icon, Math.min(count, 10), { x: height / 2 - 300, y: 390 }, to);
  }
}

/** Icons appear strewn over 200 by 140 pixels, start together and land one after another. */
function fly(icon: string, count: number, from: { x: number; y: number }, to: { x: number; y: number }): void {
  const { list } = single(IdleIcons);
  for (let k = 0; k < count; k++) {
    const image = list.shift() ?? new Image();
    image.eventMode = 'none';
    image.source = icon;
    image.scale.set(0.75);
    image.position.set(from.x + Math.random() * 200, from.y + Math.random() * 140);
    Stage.instance.addChild(image);
    tween<Image>(image)
      .wait(400)
      .to(to, 320 + 50 * k)
      .call(() => {
        image.removeFromParent();
        list.push(image);
      });
  }
}
