import { command } from '../../core/mvc/command';
import { RmList } from '../../core/net/RmList';
import { ServerClock } from '../../core/time/ServerClock';
import { SECOND } from '../../engine/units';
import { HuoDong5Event, HuoDong5FiveEvent, HuoDong5OneEvent } from './ChanceEvents';
import { HuoDongData, NOT_FREE } from './HuoDongData';
import { ALL_EGGS } from './rules';

// The golden eggs. Two windows show the same board. While the event with eggs runs, the client sends other requests.

const askBoard = ({ hall }: HuoDong5Event) => (hall ? RmList.WAR_ZAJINDANCHUXUN : RmList.WAR_HUODONGWUCHUXUN);
export const HuoDong5Command = command(HuoDong5Event, askBoard, {
  reply(board) {
    if (!board) return;
    const games = HuoDongData.instance;
    const { freeUpdate, goodsRewarded } = board;
    const { mvcTime } = ServerClock.instance;
    const isToday = new Date(mvcTime).toDateString() === new Date(freeUpdate).toDateString();
    // The server's clock is used, because the phone's clock may be days ahead and would promise a free blow.
    games.freeUpdate = freeUpdate && (freeUpdate - mvcTime) / SECOND;
    games.bool = mvcTime > 0 && !isToday && games.freeUpdate <= 0;
    if (Array.isArray(goodsRewarded)) games.setEggs(goodsRewarded);
    games.zajindan++;
  },
});

/** Shows the blow first. Until it lands, the eggs stay as they were. */
function smashed(place: number, goods: number[] | undefined): void {
  if (!Array.isArray(goods)) return;
  const games = HuoDongData.instance;
  games.zajindanPid = place;
  games.jindanList = HuoDongData.eggsOf(goods);
  games.effupdate++;
  games.freeUpdate = NOT_FREE;
  games.bool = games.isRenewed = false;
  games.shopList20 = HuoDongData.eggsOf(goods);
}

const smashOne = ({ hall }: HuoDong5OneEvent) => (hall ? RmList.WAR_ZAJINDANFRIST : RmList.WAR_HUODONGWUFRIST);
export const HuoDong5OneCommand = command(HuoDong5OneEvent, smashOne, {
  body: ({ num }) => ({ position: num }),
  reply: (goods, { num }) => smashed(num, goods),
});
const smashAll = ({ hall }: HuoDong5FiveEvent) => (hall ? RmList.WAR_ZAJINDANFIVE : RmList.WAR_HUODONGWUFIVE);
export const HuoDong5FiveCommand = command(HuoDong5FiveEvent, smashAll, {
  reply: (goods) => smashed(ALL_EGGS, goods),
});
