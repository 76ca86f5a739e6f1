/*
 * Two commands write news of the war into CountryWarData: one the player's number and likes, the
 * other the stage of the round. Both also raise stageChange, and the second may announce the
 * fights.
 */
import { Functions } from '../../config/functions';
import { NewsKinds } from '../../config/news';
import { isOpen } from '../../core/feature';
import { command } from '../../core/mvc/command';
import { Data } from '../../core/mvc/data';
import { assign } from '../../engine/assign';
import { single } from '../../engine/single';
import { GetGameTishiPanel } from '../../widgets/log/GetGameTishiPanel';
import { CountryWarData } from './CountryWarData';
import { CountryWarSeqChangeEvent, CountryWarStateChangeEvent } from './CountryWarEvents';

export const CountryWarSeqChangeCommand = command(CountryWarSeqChangeEvent, ({ data: { seqNum, like } }) => {
  assign(CountryWarData.instance, { seqNum, like });
  CountryWarData.instance.stageChange++;
});

/** Whether the player was told that the fights have begun. Once is enough. */
class Told extends Data {
  isDone = false;
}

export const CountryWarStateChangeCommand = command(CountryWarStateChangeEvent, ({ data: { stage } }) => {
  const war = CountryWarData.instance;
  war.stage = stage;
  war.stageChange++;
  const news = single(Told);
  // The flag is set only after all three checks pass, so a stage before the fights, or a feature
  // that is still closed, does not use up the one notice.
  if (!war.isFought || news.isDone || !isOpen(Functions.countryWar)) return;
  news.isDone = true;
  GetGameTishiPanel.instance.show(0, NewsKinds.countryWar);
});
