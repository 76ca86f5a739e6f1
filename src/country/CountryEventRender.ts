/*
 * Draws a pin whose picture bobs without end above a label with the time left. `refresh` sets both
 * from the data, while `showTime` can be called alone to renew the label without touching the
 * picture.
 */
import { TimeUtil } from '../core/time/TimeUtil';
import { ListRenderer } from '../core/ui/ListRenderer';
import { filling, well } from '../core/ui/style';
import { image, label } from '../engine/kit';
import { part, skin, skinned } from '../engine/skin';
import { tween } from '../engine/tween';
import { SECOND } from '../engine/units';
import type { Happening } from './CountryData';

const BOB_TIME = 500;
const BOB_HEIGHT = 10;

const CountryEventRenderSkin = skin(
  'CountryEventRenderSkin',
  { width: 108, height: 118, touchChildren: false },
  image('bg', { x: 12, width: 84, height: 104 }),
  well({ y: 89, width: 108, height: 29 }, label('time', { look: 'gain', size: 20, ...filling(4) })),
);

/** A pin where something happens, with the time that is left for it. */
export class CountryEventRender extends skinned(ListRenderer<Happening>, CountryEventRenderSkin) {
  protected override childrenCreated(): void {
    super.childrenCreated();
    // Each run ends by calling `bob` again, so a rise of 10 and the fall back repeat forever. It
    // starts here and not in `refresh`, so new data does not add a second tween.
    const bob = () => tween(this.bg).to({ y: -BOB_HEIGHT }, BOB_TIME).to({ y: 0 }, BOB_TIME).call(bob);
    bob();
  }

  protected refresh(): void {
    this.bg.source = `250_json.${this.data.pic}`;
    this.showTime();
  }

  showTime(): void {
    this.time.text = TimeUtil.format(this.data.usetime * SECOND, true);
  }
}
export const eventPin = part(CountryEventRender);
