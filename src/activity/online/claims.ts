import { UI_ID_HDZAIXIAN } from '../../core/constants';
import type { Claims } from '../../core/hooks';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { HDZaiXianData } from './HDZaiXianData';
import { HDZaiXianLingQEvent } from './HDZaiXianEvents';

export const claimOnline = (num: number): void =>
  MvcEventDispatcher.dispatch(UI_ID_HDZAIXIAN, new HDZaiXianLingQEvent({ num }));

/** Rewards that can be claimed. */
export const freeOnline = (): Claims => HDZaiXianData.instance.waiting.map(({ id }) => [id, () => claimOnline(id)]);
