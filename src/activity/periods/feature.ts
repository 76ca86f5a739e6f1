/*
 * Registers the bonus periods with the program: their window, the command that takes their end
 * times, and an icon that opens the window. The window's code is imported through `later`, apart
 * from this registration.
 */
import { CORE, UI_ID_HUODONGADD } from '../../core/constants';
import { feature } from '../../core/feature';
import { later } from '../../core/later';
import { controller } from '../../core/mvc/events';
import { signOf } from '../../core/ui/places';
import { HdAddCommand } from './HdAddCommands';

const views = later(() => import('./HdAddModule'));

/** Bonus periods, in which a feature gives more. */
export const periods = feature({
  windows: { [UI_ID_HUODONGADD]: { view: () => new views.HdAddModule() } },
  controllers: [controller(CORE, HdAddCommand)],
  topIcons: { '2.2': { sign: () => signOf(true), way: `1,${UI_ID_HUODONGADD},0` } },
});
