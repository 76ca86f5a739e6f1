import { Image } from '../../engine/image';
import { single } from '../../engine/single';
import { Stage } from '../../engine/stage';
import { tween } from '../../engine/tween';

/** Icons that have landed and can be used again. */
class IdleIcons {
  readonly list: Image[] = [];
}

/** Lets icons fly to the place where the player sees the new amount. An icon is a resource key, such as "gold_png". */
export class ShopBuyShowPanel {
  /** Lets items fly to the bottom bar, and dragon coins to the upper edge. */
  static show(icon: string, count: number): void {
    const { width, height } = Stage.instance;
    const from = { x: width / 2 - 100, y: 530 };
    if (icon === 'dragon_coin_png') fly(icon, Math.min(count, 10), from, { x: width - 180, y: 10 });
    else fly(icon, Math.min(count, 5), from, { x: width - 200, y: height - 100 });
  }

  /** Lets the player's money fly to its place. Gold (`kind` 2) flies to the upper edge, all else to the bottom bar. */
  static show1(icon: string, count: number, kind: number): void {
    const { width, height } = Stage.instance;
    const to = kind === 2 ? { x: width - 360, y: 10 } : { x: width - 200, y: height - 100 };
    fly(icon, Math.min(count, 10), { x: height / 2 - 300, y: 390 }, to);
  }
}

/** Icons appear spread over 200 by 140 pixels. They start together and land one after another. */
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
