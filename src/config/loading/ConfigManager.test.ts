/*
 * Checks which configuration value a channel gets, and how grades and heroes turn into colours and
 * texts. The channel cases run `getConfig` on faked globals and a faked configuration; the other
 * test fills the language table first.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { setTables } from '../../../test/tables';
import { setFeatures } from '../../core/feature';
import { resources } from '../../engine/resources';
import { UnitVo } from '../../player/hero/UnitVo';
import { ConfigManager } from './ConfigManager';
import { gameData } from './feature';

afterEach(() => {
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
});

// A channel's own key counts only if the configuration has it: with `isTOMTest`, 20010 looks for
// `mainServer_nakTest`, finds nothing and falls back to `mainServer`.
test.each([
  ['20083', {}, 'common'],
  ['3606', {}, 'own'],
  ['3606', { isH5: true }, 'own'],
  ['20010', {}, 'nak'],
  ['20010', { isTOMTest: true }, 'common'],
  ['20010', { isH5: true }, 'common'],
  ['3601', {}, 'common'],
])('channel %s with %o uses the login service "%s"', (pf, globals, answer) => {
  const config = { mainServer: 'common', mainServer_oka6: 'own', mainServer_nak: 'nak' };
  vi.spyOn(resources, 'get').mockReturnValue(config);
  for (const [name, value] of Object.entries({ pf, ...globals })) vi.stubGlobal(name, value);
  expect(ConfigManager.instance.getConfig('mainServer')).toBe(answer);
});

test('grades have colours and names, and heroes a line with their kind and range', () => {
  setFeatures([gameData]);
  setTables({
    client_language: [
      { id: 1000146, value: '神话' },
      { id: 1001139, value: '军师' },
      { id: 1001142, value: '法术' },
      { id: 1001143, value: '近战' },
    ],
  });
  const config = ConfigManager.instance;
  // The list of colours starts at grade 3 and ends at 8, so 2 and 9 fall outside it and become
  // white.
  expect([2, 3, 8, 9].map((grade) => config.getColor1(grade))).toEqual(['#ffffff', '#72df36', '#ffcc00', '#ffffff']);
  expect(config.getColorXMLWord(6)).toBe("<font color='#ff3939'>神话</font>");
  // The texts' numbers are sums: `act_type` 2 gives 1001140 + 2, and `act_range` 1 gives 1001142 +
  // 1.
  const hero = Object.assign(new UnitVo(), { job: 3, act_type: 2, act_range: 1 });
  expect(config.getHeroJobTypeRange(hero)).toBe('军师、法术、近战');
});
