import type { IItemDisplay } from '../../core/hooks';
import { BindUtil } from '../../core/mvc/data';
import { HongDianData } from '../../core/redDots/HongDianData';
import { AutoUtil } from '../../core/util/AutoUtil';
import type { Button } from '../../engine/button';
import type { RichLabel } from '../../engine/richLabel';
import { single } from '../../engine/single';
import { affords, ownedOf } from './owned';

interface Count {
  item: IItemDisplay;
  held: number;
  looks: [short: boolean, lacking?: string];
  /** Buttons that cost this item. */
  buttons: Button[];
}

/** Updates all shown amounts when the player has more or less. */
class HeldCounts {
  private shown = new Map<RichLabel, Count>();

  constructor() {
    BindUtil.bindSetter(() => this.refresh(), HongDianData.instance, 'update');
  }

  show(label: RichLabel, count: Count): void {
    this.shown.set(label, count);
    label.runs = AutoUtil.getCountStr(count.held, count.item.num, ...count.looks);
    for (const button of count.buttons) button.refuses = count.held < count.item.num;
  }

  private refresh(): void {
    for (const [label, count] of this.shown) {
      const held = ownedOf(count.item);
      if (label.destroyed) this.shown.delete(label);
      else if (held !== count.held) this.show(label, { ...count, held });
    }
  }
}

/**
 * Shows how much of a price the player has, such as 5/20, and keeps that up to date. While the player has too little,
 * `buttons` look as if they refuse. Returns whether the player has enough now.
 */
export function showHeld(label: RichLabel, item: IItemDisplay, looks: Count['looks'], buttons: Button[] = []): boolean {
  single(HeldCounts).show(label, { item, held: ownedOf(item), looks, buttons });
  return affords(item);
}
