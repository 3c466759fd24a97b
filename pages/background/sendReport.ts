import { isForeignPage } from '../../src/account/secondServer';

const LIMIT_MS = 10_000;

export interface ReportAnswer {
  /** False: the report has to be sent again. */
  readonly isTaken: boolean;
  readonly status: number;
}

/** Sends statistics to the product's server. Fails when nobody answers in time. */
export async function sendReport(
  send: typeof fetch,
  address: string,
  report: object,
): Promise<ReportAnswer> {
  const response = await send(address, {
    method: 'POST',
    // Any other type would have to be asked for first.
    headers: { 'Content-Type': 'text/plain;charset=UTF-8' },
    body: JSON.stringify(report),
    signal: AbortSignal.timeout(LIMIT_MS),
  });
  return { isTaken: response.ok && !isForeignPage(response), status: response.status };
}
