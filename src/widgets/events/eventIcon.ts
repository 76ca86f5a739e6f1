import { signOfWindow } from '../../activity/hub/OfferedData';
import type { TopIcon } from '../../core/ui/places';

/**
 * An icon that leads to a tab of a window of events. It is there while the window has any tab. If the event of that tab
 * is off, the window opens on its first one. `daily` is the window's own mark of the day. Some stores forbid the icon,
 * as `isAllowed` tells.
 */
export const eventIcon = (
  window: string,
  {
    gate,
    tab = 0,
    daily,
    isAllowed = () => true,
  }: { gate?: number; tab?: number; daily?: string; isAllowed?: () => boolean } = {},
): TopIcon => ({ sign: () => (isAllowed() ? signOfWindow(window, daily) : -1), way: `1,${window},${tab}`, gate });
