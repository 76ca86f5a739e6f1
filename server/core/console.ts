/*
 * Runs a line of text as a command on the role of the player who sent it. The request splits the
 * line, finds the first feature whose `console` has the word, and hands it the rest.
 */
import { LAST_LEAD } from '../../src/player/hero/rules';
import { textUpTo } from './body';
import { type Feature, request } from './feature';
import { grant, readGoods, sendTotal, writeGoods } from './goods';
import { Codes, Refusal } from './refusal';
import { rows } from './tables';

const stages = rows('wf_battle');

/** The tester's console: players may try things out on their own role. */
export const consoleFeature = {
  requests: {
    /** A line such as "addItem|[gold:-1:100]". */
    CONSOLE_REQUEST: request({ txt: textUpTo(20000) }, (player, { txt }) => {
      if (player.link?.isGuest) throw new Refusal(Codes.hostOnly);
      // Matches whatever the text is, so the `!` holds: "gk|12" gives "gk" and "12", and "gk"
      // alone gives an empty argument.
      const [, word, argument] = /^([^|]*)\|?(.*)$/s.exec(txt)!;
      // `hasOwn` keeps inherited names such as "toString" from counting as commands.
      const run = player.world.features.find((feature) => feature.console && Object.hasOwn(feature.console, word));
      if (!run) throw new Refusal(Codes.unknown);
      run.console![word](player, argument);
    }),
  },
  console: {
    addItem(player, text) {
      // Heroes with ids up to `LAST_LEAD` are dropped without an error, and the rest is still
      // granted.
      grant(player, writeGoods(readGoods(text).filter(({ coding, id }) => coding !== 'hero' || id > LAST_LEAD)));
    },
    /** Puts the player before a campaign stage. */
    gk(player, stage) {
      if (!stages.find(stage)) throw new Refusal(Codes.malformed);
      player.dungeonId = Number(stage);
      sendTotal(player, { type: 'dungeonId', number: player.dungeonId, show: 1 });
    },
  },
} satisfies Feature;
