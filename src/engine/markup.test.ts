/*
 * Compares the styled runs that `parseMarkup` returns with expected ones, including nested,
 * unclosed, stray and unknown tags.
 */
import { expect, test } from 'vitest';
import { escapeMarkup, parseMarkup } from './markup';

// Inner styles override outer ones, so 'c' has its own colour but stays bold. A stray `</u>` adds
// no style, yet it splits the text into two runs. Entities are decoded once, so `&amp;lt;` becomes
// `&lt;` and not `<`.
test.each([
  ['你好', [{ text: '你好' }]],
  ['<font color="#008228" >副本</font>', [{ text: '副本', color: '#008228' }]],
  ["<font color='#3fd4ff'>1</font>元", [{ text: '1', color: '#3fd4ff' }, { text: '元' }]],
  [
    '<FONT color=0x5cbcff size=20 strokeColor=0x041E07 stroke=2>a',
    [{ text: 'a', color: '0x5cbcff', size: 20, strokeColor: '0x041E07', stroke: 2 }],
  ],
  [
    '<font color="#111111">a<b>b<font color="#222222">c</font></b>d</font>',
    [
      { text: 'a', color: '#111111' },
      { text: 'b', color: '#111111', bold: true },
      { text: 'c', color: '#222222', bold: true },
      { text: 'd', color: '#111111' },
    ],
  ],
  ['<a href="event:7"><u>查看</u></a>', [{ text: '查看', link: '7', underline: true }]],
  [
    '<b>a</u>b',
    [
      { text: 'a', bold: true },
      { text: 'b', bold: true },
    ],
  ],
  ['1 < 2 <副本> <br> <font', [{ text: '1 < 2 <副本> <br> <font' }]],
  ['a &lt;b&gt; &amp;lt; &#39;', [{ text: "a <b> &lt; '" }]],
  ['<font color="" size=big></font>x', [{ text: 'x' }]],
  [`<b>${escapeMarkup("\"<a href='event:1'>&lt;")}</b>`, [{ text: "\"<a href='event:1'>&lt;", bold: true }]],
  [`<a href="event:${escapeMarkup('"><b>')}">x`, [{ text: 'x', link: '"><b>' }]],
])('parseMarkup reads %s', (markup, runs) => {
  expect(parseMarkup(markup)).toEqual(runs);
});
