/*
 * Sends the requests of both card games and writes the answers into `GoodLuckData`. Each event
 * carries a `kind`, which picks the request from `requests`, so the games share their commands.
 * Answers are stored through `setGame`, which raises `update` and so wakes the panels that watch
 * it.
 */
import { HallKinds } from '../../config/halls';
import { UI_ID_GOODLUCK } from '../../core/constants';
import { tellFeatures } from '../../core/feature';
import { command } from '../../core/mvc/command';
import { controller, MvcEventDispatcher } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import { ShopDefinition } from '../../shop/tables';
import { GoodLuckData } from './GoodLuckData';
import { GoodLuckChaXEvent, GoodLuckEvent, GoodLuckRWEvent } from './GoodLuckEvents';

/**
 * Each kind of game needs an entry here. The commands look it up without a check and would throw
 * for an unknown kind.
 */
const requests: Record<number, Record<'state' | 'start' | 'draw', (typeof RmList)[keyof typeof RmList]>> = {
  [HallKinds.cards]: {
    state: RmList.WAR_GOODLUCKCHAKCHAKAN,
    start: RmList.WAR_GOODLUCKCHAK,
    draw: RmList.WAR_GOODLUCKCHOUJ,
  },
  [HallKinds.moreCards]: {
    state: RmList.WAR_GOODLUCKCHAKCHAKANONE,
    start: RmList.WAR_GOODLUCKCHAKONE,
    draw: RmList.WAR_GOODLUCKCHOUJONE,
  },
};

const GoodLuckChaXCommand = command(GoodLuckChaXEvent, ({ kind }) => requests[kind].state, {
  reply(data, { kind }) {
    // An answer without data counts as a fresh game: no paid card, no draws, nothing won.
    const { num = 0, prayNum = 0, goodsMap = {} } = data ?? {};
    GoodLuckData.instance.setGame(kind, {
      drawNum: Number(num),
      rewardNum: Number(prayNum),
      goodsMap: { ...goodsMap },
    });
  },
});

const GoodLuckCommand = command(GoodLuckEvent, ({ kind }) => requests[kind].start, {
  reply(_, { kind }) {
    const game = GoodLuckData.instance.of(kind);
    // Only `drawNum` changes here, because `rewardNum` counts turned cards and goes up with the
    // draw. If the state isn't known yet, nothing is stored.
    if (game) GoodLuckData.instance.setGame(kind, { ...game, drawNum: 1 });
  },
});

const GoodLuckRWCommand = command(GoodLuckRWEvent, ({ kind }) => requests[kind].draw, {
  reply({ id, num }, { kind }) {
    const luck = GoodLuckData.instance;
    const { rewardNum = 0, goodsMap = {} } = luck.of(kind) ?? {};
    // `num` replaces the count for these goods and isn't added to it. If `goodsMap` is {7: 1}, an
    // answer with id 7 and num 2 makes it {7: 2}, while `rewardNum` goes up by one.
    luck.setGame(kind, { drawNum: 0, rewardNum: rewardNum + 1, goodsMap: { ...goodsMap, [id]: num } });
    tellFeatures('showRewards', ShopDefinition.instance.getVo(id).reward);
  },
  // The game stays as it was, but the popup with the cards still has to hear of the refusal, so
  // that it can deal them again.
  refused: () => void GoodLuckData.instance.update++,
});

export const GoodLuckController = controller(UI_ID_GOODLUCK, GoodLuckChaXCommand, GoodLuckCommand, GoodLuckRWCommand);

/** Asks once after the beginning of an event whether a paid card can still be turned. */
export function askOnce(kind: number): void {
  const { asked } = GoodLuckData.instance;
  if (asked.has(kind)) return;
  // Noted before the answer comes, so that further calls in the meantime don't send the request
  // again.
  asked.add(kind);
  MvcEventDispatcher.dispatch(UI_ID_GOODLUCK, new GoodLuckChaXEvent({ kind }));
}
