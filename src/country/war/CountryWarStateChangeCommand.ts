import { Functions } from '../../config/functions';
import { NewsKinds } from '../../config/news';
import { isOpen } from '../../core/feature';
import { Data } from '../../core/mvc/data';
import { assign } from '../../engine/assign';
import { single } from '../../engine/single';
import { GetGameTishiPanel } from '../../widgets/log/GetGameTishiPanel';
import { CountryWarData } from './CountryWarData';
import type { CountryWarSeqChangeEvent, CountryWarStateChangeEvent } from './CountryWarEvents';

export class CountryWarSeqChangeCommand {
  execute({ data: { seqNum, like } }: CountryWarSeqChangeEvent): void {
    assign(CountryWarData.instance, { seqNum, like });
    CountryWarData.instance.stageChange++;
  }
}

/** Whether the player was told that the fights have begun. Once is enough. */
class Told extends Data {
  isDone = false;
}

export class CountryWarStateChangeCommand {
  execute({ data: { stage } }: CountryWarStateChangeEvent): void {
    const war = CountryWarData.instance;
    war.stage = stage;
    war.stageChange++;
    const news = single(Told);
    if (!war.isFought || news.isDone || !isOpen(Functions.countryWar)) return;
    news.isDone = true;
    GetGameTishiPanel.instance.show(0, NewsKinds.countryWar);
  }
}
