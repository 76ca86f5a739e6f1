import { TimeUtil } from '../core/time/TimeUtil';
import { ListRenderer } from '../core/ui/ListRenderer';
import { well } from '../core/ui/style';
import { image, label } from '../engine/kit';
import { part, skin, skinned } from '../engine/skin';
import { tween } from '../engine/tween';
import { SECOND } from '../engine/units';
import type { Happening } from './CountryData';

const BOB_TIME = 500;
const BOB_HEIGHT = 10;

const line = { left: 6, right: 6, align: 'center', fit: true } as const;

const CountryEventRenderSkin = skin(
  'CountryEventRenderSkin',
  { width: 108, height: 126, touchChildren: false },
  image('bg', { x: 12, width: 84, height: 104 }),
  well(
    { y: 80, width: 108, height: 46 },
    label('nameLb', { look: 'count', size: 18, y: 3, ...line }),
    label('time', { look: 'gain', size: 18, y: 23, ...line }),
  ),
);

/** A pin where something happens: what it is, and the time that is left for it. */
export class CountryEventRender extends skinned(ListRenderer<Happening>, CountryEventRenderSkin) {
  protected override childrenCreated(): void {
    super.childrenCreated();
    const bob = () => tween(this.bg).to({ y: -BOB_HEIGHT }, BOB_TIME).to({ y: 0 }, BOB_TIME).call(bob);
    bob();
  }

  protected refresh(): void {
    this.bg.source = `250_json.${this.data.pic}`;
    this.nameLb.text = this.data.name;
    this.showTime();
  }

  showTime(): void {
    this.time.text = TimeUtil.format(this.data.usetime * SECOND, true);
  }
}
export const eventPin = part(CountryEventRender);
