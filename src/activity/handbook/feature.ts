/*
 * Registers the window, the controller and the top icon of the handbook. The window's module has a
 * dynamic import, and its panels are built when `view` is called.
 */
import { UI_ID_TUJIAN } from '../../core/constants';
import { feature } from '../../core/feature';
import { later } from '../../core/later';
import { signOf } from '../../core/ui/places';
import { TuJianController } from './TuJianCommands';

const views = later(() => import('./TuJianModule'));

/** A book of every hero and all equipment. */
export const handbook = feature({
  windows: { [UI_ID_TUJIAN]: { view: () => new views.TuJianModule() } },
  controllers: [TuJianController],
  topIcons: { '2.1': { sign: () => signOf(true), way: `1,${UI_ID_TUJIAN},0` } },
});
