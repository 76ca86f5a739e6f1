import { UI_ID_EMAIL } from '../../core/constants';
import { feature } from '../../core/feature';
import { EmailController } from './EmailCommands';
import { EmailData } from './EmailData';
import { EmailModule } from './EmailModule';

/** Letters of the game. */
export const email = feature({
  windows: { [UI_ID_EMAIL]: { view: () => new EmailModule(), bottomBar: false } },
  controllers: () => [EmailController.instance],
  buttons: { btn2: { way: `1,${UI_ID_EMAIL}`, note: () => EmailData.instance.setNote() } },
});
