/*
 * Claims go out as events to the controller for time online. `freeOnline` sends nothing itself: it
 * pairs each reward's number with a function that claims it when called.
 */
import { UI_ID_HDZAIXIAN } from '../../core/constants';
import type { Claims, Gained } from '../../core/hooks';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { HDZaiXianData } from './HDZaiXianData';
import { HDZaiXianLingQEvent } from './HDZaiXianEvents';

export const claimOnline = (num: number, gained?: Gained): void =>
  MvcEventDispatcher.dispatch(UI_ID_HDZAIXIAN, new HDZaiXianLingQEvent({ num, gained }));

/** Rewards that can be claimed. */
export const freeOnline = (): Claims =>
  HDZaiXianData.instance.waiting.map(({ id }) => [id, (gained) => claimOnline(id, gained)]);
