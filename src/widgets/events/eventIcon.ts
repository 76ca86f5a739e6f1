import { isForMoney, noteOf, offered, signOfWindow } from '../../activity/hub/OfferedData';
import type { TopIcon } from '../../core/ui/places';
import { visit } from '../visit';

/** No tab has it: the window begins with its first. */
const ANY = -1;

/** An icon that leads to a window of events while one is on: to the one that calls, or else to one that isn't only sold. */
export const eventIcon = (window: string, gate?: number): TopIcon => ({
  sign: () => signOfWindow(window),
  way() {
    const tabs = offered(window);
    const tab = tabs.find(noteOf) ?? tabs.find((one) => !one.entry.paid && !isForMoney(one));
    visit(`1,${window},${tab?.idx ?? ANY}`);
  },
  gate,
});
