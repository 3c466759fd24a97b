// What the background page tells the application page about translation.
import { storageItem } from '../storage/storageItem';

export interface TranslateStatus {
  readonly enabled: boolean;
  /** The chosen provider and model. */
  readonly provider: string;
  readonly model: string;
  /** Whether the provider can translate word by word too. */
  readonly literal: boolean;
  /** The provider that answered in place of the chosen one. */
  readonly via?: string;
}

/** Counts of one episode: the next one starts anew. */
export interface TranslateUsage {
  readonly episode: string;
  readonly calls: number;
  /** Answers that needed no call. */
  readonly cached: number;
  readonly inTokens: number;
  readonly outTokens: number;
  /** Null when the model has no known price. */
  readonly costUsd: number | null;
}

export const translateStatusItem = storageItem<TranslateStatus | null>('local:translateStatus', {
  fallback: null,
});

export const translateUsageItem = storageItem<TranslateUsage | null>('local:translateUsage', {
  fallback: null,
});
