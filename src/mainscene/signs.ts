import { features, gateOf, isOpen } from '../core/feature';
import type { Data } from '../core/mvc/data';
import { HongDianData } from '../core/redDots/HongDianData';
import type { Sign, TopIcon } from '../core/ui/places';
import type { UIComponent } from '../core/ui/UIComponent';
import { guard } from '../engine/report';
import { RoleData } from '../player/RoleData';
import { TopIconData, type TopVo } from './TopIconData';

const GONE = -1;
/** Milliseconds after the last change until red dots are looked at, as changes come in bursts. */
const SETTLING_TIME = 150;

/** Looks again, once, when something has changed that red dots or icons tell, for as long as the view is shown. */
export function watchSigns(view: UIComponent, look: () => void): void {
  const sources: (readonly [Data, string])[] = [
    [HongDianData.instance, 'update'],
    [RoleData.instance, 'noteChange1'],
    ...features().flatMap(({ signals }) => signals?.() ?? []),
  ];
  for (const [data, field] of sources)
    view.watch(data, [field as keyof Data], () => view.after(SETTLING_TIME, look, look));
}

/** What isn't open yet has no icon. */
const signNow = (icon?: TopIcon): Sign => (icon && !isOpen(gateOf(icon)) ? GONE : icon?.sign());

/** Asks the icons of these kinds how they stand: 0 and 1 of the main screen, 2 of the city. */
export function askIcons(...kinds: TopVo['idx'][]): void {
  const icons = features().flatMap(({ topIcons }) => Object.entries(topIcons ?? {}));
  const shown = icons.flatMap(([name, icon]) => {
    const [idx, id] = name.split('.').map(Number) as [TopVo['idx'], number];
    const status = kinds.includes(idx) ? guard(`icon ${name}`, () => signNow(icon)) : undefined;
    return status === undefined ? [] : [{ idx, id, status, sells: icon?.sells }];
  });
  TopIconData.instance.take(shown);
}
