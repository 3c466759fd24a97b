/** The host name of an address; empty when it is none. */
export const hostnameOf = (address: string): string => URL.parse(address)?.hostname ?? '';
