import { expect, test } from 'vitest';
import { isPlainDrawing } from './drawings';

const svg = (content: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" xmlns:i="urn:editor">${content}</svg>`;
const lines = (count: number, line: (at: number) => string) =>
  Array.from({ length: count }, (_, at) => line(at)).join('');
const doubled = (count: number, show: (id: string) => string) =>
  svg(
    `<g id="a0"><path d="M0 0h9v9z"/></g>${lines(
      count,
      (at) => `<g id="a${at + 1}">${show(`#a${at}`).repeat(2)}</g>`,
    )}`,
  );
const letters = lines(3000, (at) => `<use xlink:href="#letter" x="${at}" fill="#000"/>`);

test.each([
  ['a shape shown twice, and that twice again', doubled(20, (id) => `<use href="${id}"/>`), false],
  ['masks in masks', doubled(20, (id) => `<rect mask="url(${id})"/>`), false],
  [
    'masks named in a style sheet',
    svg(
      `<style>${lines(20, (at) => `.m${at + 1}{mask:url(#a${at})}`)}</style>${lines(
        20,
        (at) => `<mask id="a${at}">${`<rect class="m${at}"/>`.repeat(2)}</mask>`,
      )}<rect class="m20"/>`,
    ),
    false,
  ],
  ['parts behind a name', `<!DOCTYPE svg [<!ENTITY x "<g/>">]>${svg('&x;')}`, false],
  ['a drawing in the drawing', svg('<image href="data:image/svg+xml;base64,PA=="/>'), false],
  [
    'filters that mix what they mixed',
    svg(`<filter>${'<feBlend in="a" in2="a" result="a"/>'.repeat(20)}</filter>`),
    false,
  ],
  [
    'marks at each corner',
    svg(`<marker id="m">${'<path/>'.repeat(99)}</marker>
      <path marker-mid="url(#m)" d="M0 0${'h1v1'.repeat(9999)}"/>`),
    false,
  ],
  ['wide outlines', svg(`<filter>${'<feMorphology radius="5000"/>'.repeat(9)}</filter>`), false],
  ['endless dashes', svg('<path stroke-dasharray=".001" d="M0 0H1000"/>'.repeat(99)), false],
  [
    "an editor's names, notes, styles and shadow",
    `<!DOCTYPE svg [<!ENTITY ns_svg "http://www.w3.org/2000/svg">]>${svg(
      `<style>.a,.e{fill:url(#b);clip-path:url(#c);font-family:'A B'}</style><linearGradient id="b"/>
      <clipPath id="c"><path class="f"/></clipPath><i:grid/><foreignObject><i:note/></foreignObject>
      <filter id="d"><feGaussianBlur stdDeviation="2"/><feBlend in2="SourceGraphic"/></filter>
      ${'<g filter="url(#d)"><path class="a" stroke-dasharray="4 2" d="M0 0H900"/></g>'.repeat(9)}`,
    )}`,
    true,
  ],
  ['parts in parts without end', svg('<g>'.repeat(500_000)), false],
  ['a few of them', doubled(5, (id) => `<use href="${id}"/>`), true],
  ['a text of drawn letters', svg(`<path id="letter" d="M0 0h9v9z"/>${letters}`), true],
  ['a label of its own', svg('<g id="g1" inkscape:label="#g1"><a href="#g1"/></g>'), true],
  ['a map', svg(lines(50_000, (at) => `<path d="M${at} 0h9v9z"/>`)), true],
])('knows whether to show %s', (_what, drawing, isShown) => {
  expect(isPlainDrawing(drawing)).toBe(isShown);
});
