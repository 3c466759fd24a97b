// no-i18n: study material: Japanese particles and their Chinese glosses
import type { ParticleUse } from '../particles';

/** How the dictionary's senses of に, で and へ begin. */
export const [DIRECTION, PLACE, FROM] = ['to (direction', 'at (place', 'by'];

/** @param glosses Chinese, the likeliest first: `在,用`. */
export const meaning = (glosses: string, sense?: string): ParticleUse => ({
  glosses: glosses.split(','),
  ...(sense && { sense }),
});

export const words = (text: string): ReadonlySet<string> => new Set(text.trim().split(/\s+/));

/** 来春をめどに and 駅を中心に: what something is taken for. */
export const BASES = words(`
  もと 元 最後 基 機 めど 目処 中心 理由 目標 対象 きっかけ 契機 相手 参考 頼り 武器 舞台 例 手本 ばね バネ 境 盾 口実 契機 前提 条件 モデル テーマ 背景 目印 題材
`);
