/*
 * Checks the native parser's tree, and its plain-text fallback, against one-line notations.
 */
import {expect, it} from 'vitest';
import type {HtmlNode} from './htmlTree';
import {parseHtml} from './parseHtml.native';

/**
 * An element becomes its tag and content in brackets, so an empty br is written `[br ]`, blank
 * included.
 */
const write = (nodes: readonly HtmlNode[]): string =>
  nodes.map(node => (typeof node === 'string' ? node : `[${node.tag} ${write(node.children)}]`)).join('');

it.each([
  ['<p>a<br>b</p>c &amp; d', '[div [p a[br ]b]c & d]'],
  ['a < b', '[div a < b]'],
  ['<a href=x>a</a>', '[div [a a]]'],
  ['a<script>run()</script><style>b {}</style>', '[div a]'],
  // Not to be read as HTML.
  ['<ul><li>a</li><li>b</ul>', 'a\nb'],
])('%s', (html, tree) => {
  expect(write(parseHtml(html))).toBe(tree);
});
