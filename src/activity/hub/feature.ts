import { feature } from '../../core/feature';
import { ActivityData } from './ActivityData';
import { HuoDongData } from './HuoDongData';

export const activityHub = feature({
  isRunning: (shop) => ActivityData.instance.getActState([shop]),
  /** One a login is enough. */
  holdsAdverts: () => HuoDongData.instance.huodongArr.length > 0,
});
