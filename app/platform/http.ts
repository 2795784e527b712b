import { sendRequest } from './sendRequest'

/** The session travels only in the headers that the client sets: the platform adds no cookies of its own. */
export const http = (address: string, request: RequestInit = {}) => sendRequest(address, request)
