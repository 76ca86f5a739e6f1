import { STAGES } from '../../src/mainscene/campaign/rules';

// The campaign leads through Yunchuan: thirty cities of forty stages each. The player meets a rival in the middle of
// each city and a boss at its end.

interface City {
  name: string;
  /**
   * Battlefield: 0 lair of fire, 1 walls, 2 frozen gorge, 3 terrace in the clouds, 4 port, 6 lanterns, 7 bamboo, 8
   * road, 9 desert.
   */
  field: number;
  /** Models of the city's opponents, in the order in which players meet them. */
  foes: number[];
  /** The model of the leader on the city's tenth and thirtieth stage. */
  captain: number;
  /** The model of the rival in the middle of the city, who talks before the fight. */
  rival: number;
  /** The model of the boss at the end. Numbers from 1000 on are heroes. */
  boss: number;
}
const city = (name: string, field: number, foes: number[], captain: number, rival: number, boss: number): City => ({
  name,
  field,
  foes,
  captain,
  rival,
  boss,
});

export const cities: City[] = [
  // 岚国
  city('青石镇', 8, [1, 3, 7, 5, 12, 10, 2, 4], 18, 1009, 109),
  city('竹溪村', 7, [1, 2, 10, 3, 27, 7, 4, 14], 22, 1027, 101),
  city('鹿鸣林', 7, [3, 4, 10, 25, 1, 2, 7, 14], 15, 1029, 102),
  city('雾隐桥', 4, [2, 6, 11, 12, 27, 9, 17, 26], 20, 1005, 1078),
  city('茶马驿', 8, [5, 7, 11, 4, 10, 14, 21, 18], 16, 1016, 112),
  city('风语崖', 3, [4, 2, 15, 10, 13, 9, 1, 18], 22, 1053, 106),
  city('岚京', 1, [14, 10, 25, 11, 15, 3, 6, 22], 23, 1058, 107),
  // 沧国
  city('白沙渡', 4, [12, 5, 27, 2, 13, 24, 1, 11], 17, 1007, 113),
  city('渔火湾', 6, [12, 6, 17, 13, 20, 8, 16, 1], 27, 1013, 108),
  city('盐田堡', 1, [9, 17, 24, 13, 14, 12, 6, 4], 30, 1035, 110),
  city('雨巷城', 4, [11, 16, 20, 12, 6, 2, 10, 14], 26, 1048, 1082),
  city('断潮关', 1, [14, 9, 27, 16, 13, 24, 12, 20], 17, 1019, 103),
  city('寒江渡', 2, [24, 12, 4, 13, 2, 6, 27, 9], 30, 1033, 1069),
  city('沧京', 4, [17, 16, 30, 14, 24, 26, 20, 12], 27, 1040, 1104),
  // 炎国
  city('枫火驿', 8, [8, 5, 16, 10, 25, 7, 11, 18], 23, 1038, 115),
  city('铁炉堡', 0, [8, 13, 28, 5, 21, 14, 9, 16], 29, 1020, 1039),
  city('赤关', 1, [7, 18, 29, 14, 16, 8, 15, 5], 21, 1059, 1111),
  city('硫磺谷', 0, [25, 28, 29, 3, 8, 13, 2, 22], 19, 1046, 116),
  city('熔岩桥', 0, [8, 14, 19, 13, 9, 25, 29, 26], 28, 1060, 105),
  city('焚风塔', 3, [8, 19, 26, 2, 20, 28, 23, 11], 29, 1070, 1108),
  city('炎京', 6, [14, 23, 28, 29, 16, 21, 25, 8], 19, 1067, 1114),
  // 曜国
  city('金砂集', 6, [5, 16, 7, 11, 18, 10, 13, 4], 21, 1008, 117),
  city('骆铃道', 9, [9, 11, 18, 13, 4, 16, 21, 7], 23, 1063, 1054),
  city('无字碑', 3, [9, 20, 28, 6, 26, 14, 11, 24], 13, 1017, 1083),
  city('流沙城', 9, [21, 9, 23, 5, 13, 18, 29, 11], 15, 1045, 118),
  city('鸣沙关', 1, [21, 13, 29, 14, 9, 23, 19, 4], 16, 1037, 1100),
  city('日轮台', 3, [8, 23, 21, 28, 15, 19, 14, 13], 30, 1064, 111),
  city('曜京', 6, [14, 21, 30, 16, 29, 19, 15, 26], 23, 1096, 1115),
  // Beyond the countries
  city('永夜原', 0, [20, 9, 19, 6, 2, 25, 11, 17], 26, 1090, 1109),
  city('天门', 3, [20, 26, 23, 19, 28, 29, 15, 24], 30, 1079, 120),
];

export const LAST = cities.length * STAGES;
export const cityOf = (stage: number): number => Math.ceil(stage / STAGES);
export const inCity = (stage: number): number => ((stage - 1) % STAGES) + 1;
