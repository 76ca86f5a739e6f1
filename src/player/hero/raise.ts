import { UI_ID_ROLE } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { TeamUpEvent } from './HeroEvents';
import { TeamUpPanel } from './TeamUpPanel';

/** Who gets what can go only one way: the stones for stars, and what beasts grow by. */
interface Gifts {
  favourite?: number;
  beast?: number;
}

/** Raises the whole line-up by all that it can pay, and shows what has grown. */
export const raise = (gifts: Gifts = {}): void =>
  MvcEventDispatcher.dispatch(
    UI_ID_ROLE,
    new TeamUpEvent({ ...gifts, celebrate: (...risen) => TeamUpPanel.instance.show(...risen) }),
  );
