/*
 * Ties the events of the packs to server requests and stores what the replies bring. A command
 * builds the request from its event, and its reply handler writes to RedEquipData or to the hall
 * records of ActivityData, where the panels read it.
 */
import { Halls } from '../../config/halls';
import { UI_ID_ACTIVITY, UI_ID_BTWUXIANGM, UI_ID_WUXIANHAOL } from '../../core/constants';
import { tellFeatures } from '../../core/feature';
import { command } from '../../core/mvc/command';
import { controller, MvcEventDispatcher } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import { ShopDefinition } from '../../shop/tables';
import { ActivityData } from '../hub/ActivityData';
import { HuodLibEvent, WuxianHaolEvent, WuxianHaolEvent1, wuxBTGMEvent } from './PackEvents';
import { RedEquipData } from './RedEquipData';

export const HuodLibCommand = command(HuodLibEvent, RmList.ACTIVE_HUODLIBHONGD, {
  body: ({ type1 }) => ({ type: type1 }),
  reply({ p }) {
    RedEquipData.instance.isTrue = !!p;
  },
});

export function askForHint(type1: 0 | 1 = 0): void {
  MvcEventDispatcher.dispatch(UI_ID_ACTIVITY, new HuodLibEvent({ type1 }));
}

export const wuxBTGMController = controller(
  UI_ID_BTWUXIANGM,
  command(wuxBTGMEvent, RmList.WAR_BTWUXIANTIME, {
    body: () => undefined,
    reply({ time }) {
      const record = ActivityData.instance.actList[Halls.playedPacks];
      // Without a record, or with a time of 0, the stored time stays as it was.
      if (record && time) record.time = time;
    },
  }),
);

export const hallRecord = (hall: number) => ActivityData.instance.actList[hall];

/**
 * Both gift commands share this reply. The id that was sent is enough to find the hall and the
 * reward in the shop table.
 */
const claimed = (_: unknown, { num }: { num: number }): void => {
  const { shop_id, reward } = ShopDefinition.instance.getVo(num);
  const record = hallRecord(shop_id);
  // The copy also covers a record that has no awards yet.
  if (record) record.awards = [...(record.awards ?? []), num];
  // Panels that watch the claims redraw from the records, so the new award has to be stored first.
  ActivityData.instance.claims++;
  tellFeatures('showRewards', reward);
};

const body = ({ num }: WuxianHaolEvent) => ({ id: num });
export const WuxianHaolController = controller(
  UI_ID_WUXIANHAOL,
  command(WuxianHaolEvent, RmList.WAR_BTWUXIANONE, { body, reply: claimed, inTurn: true }),
  command(WuxianHaolEvent1, RmList.WAR_BTWUXIANTWO, { body, reply: claimed, inTurn: true }),
);
