import { features, gateOf, isOpen } from '../core/feature';
import type { Sign, TopIcon } from '../core/ui/places';
import { guard } from '../engine/report';
import { TopIconData, type TopVo } from './TopIconData';

const GONE = -1;
/** Functions that aren't open have no icon. */
const signNow = (icon?: TopIcon): Sign => (icon && !isOpen(gateOf(icon)) ? GONE : icon?.sign());

/** Updates the icons of these kinds: 0 and 1 of the main screen, 2 of the city. */
export function askIcons(...kinds: TopVo['idx'][]): void {
  const icons = features().flatMap(({ topIcons }) => Object.entries(topIcons ?? {}));
  const shown = icons.flatMap(([name, icon]) => {
    const [idx, id] = name.split('.').map(Number) as [TopVo['idx'], number];
    const status = kinds.includes(idx) ? guard(`icon ${name}`, () => signNow(icon)) : undefined;
    return status === undefined ? [] : [{ idx, id, status }];
  });
  TopIconData.instance.setIcons(shown);
}
