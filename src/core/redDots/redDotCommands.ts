import { askFeatures, features, fromFeatures } from '../feature';
import type { ResourceChange } from '../hooks';
import { command } from '../mvc/command';
import { push } from '../mvc/events';
import { HongDianData, type IconInfo } from './HongDianData';

/** Red dots that the server turns on. */
export class HongDianEvent extends push<number[]>('core.HongDianEvent') {}

/** The state of icons on the main screen. */
export class IconInfoEvent extends push<IconInfo[]>('core.IconInfoEvent') {}

/** New totals of goods. The player isn't shown these changes. */
class GoodsChangeEvent extends push<ResourceChange[]>('core.GoodsChangeEvent') {}

export const HongDianCommand = command(HongDianEvent, ({ data }) => {
  if (!Array.isArray(data)) return;
  const store = HongDianData.instance;
  for (const id of data) {
    for (const { redDots } of features()) redDots?.[id]?.();
    if (!store.getState(id)) store.hongDianList.push(id);
  }
  store.update++;
});

export const IconInfoCommand = command(IconInfoEvent, ({ data }) => {
  if (!Array.isArray(data)) return;
  const store = HongDianData.instance;
  store.list = [];
  for (const icon of data) {
    for (const { icons } of features()) icons?.[icon.id]?.();
    store.list.push(icon);
  }
  store.iconUpdate++;
});

export const GoodsChangeCommand = command(GoodsChangeEvent, ({ data }) => {
  if (!Array.isArray(data)) return;
  for (const change of data) setTotal(change);
  HongDianData.instance.update++;
});

/**
 * Gives a new total to the feature that keeps it. Returns the old total, or undefined if the player shouldn't see a
 * gain.
 */
export function setTotal(change: ResourceChange): number | undefined {
  const take = fromFeatures('resources', change.type);
  return take ? take(change) : askFeatures('otherResource', change.type, change.number);
}
