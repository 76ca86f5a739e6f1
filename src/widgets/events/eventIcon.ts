import { firstTab, signOfWindow } from '../../activity/hub/OfferedData';
import type { TopIcon } from '../../core/ui/places';
import { visit } from '../visit';

/** No tab has it: the window begins with its first. */
const ANY = -1;

/** An icon that leads to a window of events while one is on. */
export const eventIcon = (window: string, gate?: number): TopIcon => ({
  sign: () => signOfWindow(window),
  way: () => visit(`1,${window},${firstTab(window)?.idx ?? ANY}`),
  gate,
});
