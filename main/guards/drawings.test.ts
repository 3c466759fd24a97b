import { expect, test } from 'vitest';
import { unfoldsTooFar } from './drawings';

const svg = (content: string) => `<svg xmlns="http://www.w3.org/2000/svg">${content}</svg>`;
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
  ['a shape shown twice, and that twice again', doubled(20, (id) => `<use href="${id}"/>`), true],
  ['masks in masks', doubled(20, (id) => `<rect mask="url(${id})"/>`), true],
  ['parts in parts without end', svg('<g>'.repeat(500_000)), true],
  ['a few of them', doubled(5, (id) => `<use href="${id}"/>`), false],
  ['a text of drawn letters', svg(`<path id="letter" d="M0 0h9v9z"/>${letters}`), false],
  ['a label of its own', svg('<g id="g1" inkscape:label="#g1"><a href="#g1"/></g>'), false],
  ['a map', svg(lines(50_000, (at) => `<path d="M${at} 0h9v9z"/>`)), false],
])('knows whether %s would freeze a page', (_what, drawing, isHostile) => {
  expect(unfoldsTooFar(drawing)).toBe(isHostile);
});
