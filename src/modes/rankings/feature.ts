/*
 * Registers the rankings window, its controller and its icon, and reaches the window's module
 * through a dynamic import instead of a static one.
 */
import { Functions } from '../../config/functions';
import { UI_ID_RANK } from '../../core/constants';
import { feature } from '../../core/feature';
import { later } from '../../core/later';
import { signOf } from '../../core/ui/places';
import { RoleData } from '../../player/RoleData';
import { PaiHangController } from './PaiHangCommands';
import { BOARDS } from './PaiHangData';

const views = later(() => import('./PaiHangModul'));

/** The best players of the game server. */
export const rankings = feature({
  windows: { [UI_ID_RANK]: { view: () => new views.PaiHangModul() } },
  controllers: [PaiHangController],
  topIcons: {
    '2.6': {
      // The condition holds while fewer worships are recorded than there are boards.
      sign: () => signOf(true, RoleData.instance.worships.length < BOARDS.length),
      way: `1,${UI_ID_RANK},0`,
      gate: Functions.rankings,
    },
  },
});
