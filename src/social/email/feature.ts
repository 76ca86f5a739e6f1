/*
 * Registers the mail window, its commands and its button, whose note comes from EmailData. The
 * window is reached through a dynamic import, while the commands and the data are imported
 * directly.
 */
import { UI_ID_EMAIL } from '../../core/constants';
import { feature } from '../../core/feature';
import { later } from '../../core/later';
import { Buttons } from '../../core/ui/places';
import { EmailController } from './EmailCommands';
import { EmailData } from './EmailData';

const views = later(() => import('./EmailModule'));

/** Letters from the game to the player. */
export const email = feature({
  windows: { [UI_ID_EMAIL]: { view: () => new views.EmailModule(), bottomBar: false } },
  controllers: [EmailController],
  buttons: { [Buttons.mail]: { way: `1,${UI_ID_EMAIL}`, note: () => EmailData.instance.setNote() } },
});
