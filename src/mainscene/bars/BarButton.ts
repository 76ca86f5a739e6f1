import { BOTTOM_BAR } from '../../core/ui/style';
import { assign } from '../../engine/assign';
import { Button } from '../../engine/button';
import { Image } from '../../engine/image';
import { part, setProps } from '../../engine/skin';

const CREAM = '#fff6dc';
const GOLD = '#ffe08a';

/** A place on the bottom bar: its sign, its name below it, and a red dot. It glows while it is selected. */
export class BarButton extends Button {
  readonly note = setProps(new Image(), { source: 'kit_json.dot', x: 72, y: 6, visible: false, touchEnabled: false });

  constructor() {
    super();
    this.kind = 'plain';
    this.addChild(this.note);
    assign(this, { width: 100, height: BOTTOM_BAR });
  }

  /** Name of the sign's picture. */
  set sign(name: string) {
    this.up = `tipBtn_json.bar_${name}`;
    this.upSelected = `tipBtn_json.bar_${name}On`;
  }

  protected override arrange(): void {
    // The picture stands out above the bar.
    this.picture.pin({ left: 0, bottom: 0 });
    this.caption.pin({ left: 4, right: 4, bottom: 4 });
    this.caption.setLooks({ align: 'center', size: 20, fit: true });
  }

  protected override refresh(): void {
    super.refresh();
    this.caption.color = this.selected ? GOLD : CREAM;
  }
}
export const barButton = part<BarButton, { sign: string; textId: number }>(BarButton);
