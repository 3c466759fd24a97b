// Loaded on demand. Once bundled, the package itself offers nothing by name to such an import.
export { Agent, buildConnector, fetch, ProxyAgent } from 'undici';
