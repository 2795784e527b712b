import { rmSync } from 'node:fs'
import type { DatabaseSync } from 'node:sqlite'
import { atOwnStation } from './mapPoints.ts'

const oldestMember = `(SELECT id FROM records AS member WHERE kind = 'user' AND body ->> '$.card.company' = records.id
  AND ifnull(body ->> '$.valid', 1) != 0 ORDER BY body ->> '$.createAt' LIMIT 1)`

/**
 * Database migrations for files of earlier versions: a field whose absence now has another meaning, a removed kind, an
 * index. Each step runs once for each file, in this order. Add new ones at the end, and never change released ones.
 * Most unchanged samples are not stored and need no migration.
 */
const steps: readonly string[] = [
  'CREATE TABLE IF NOT EXISTS records (place INTEGER PRIMARY KEY, kind TEXT, id TEXT, body TEXT, UNIQUE (kind, id))',
  // Recruiters found everybody with a resume, before seekers could opt out.
  `UPDATE records SET body = json_set(body, '$.employee', json('true'))
    WHERE kind = 'user' AND json_type(body, '$.employee') IS NULL
    AND id IN (SELECT json_extract(body, '$.user') FROM records WHERE kind = 'hope')`,
  `UPDATE records SET body = json_set(body, '$.visible', json('true'))
    WHERE kind = 'resume' AND json_type(body, '$.visible') IS NULL`,
  // Null in a name or place, which earlier versions accepted, made lists fail.
  ...['name', 'city'].map(
    field => `UPDATE records SET body = json_remove(body, '$.${field}') WHERE json_type(body, '$.${field}') = 'null'`,
  ),
  // Companies had no manager after their founder had left.
  `UPDATE records SET body = json_set(body, '$.createBy', ${oldestMember}) WHERE kind = 'company'
    AND body ->> '$.createBy' IN (SELECT id FROM records AS founder WHERE kind = 'user' AND (body ->> '$.valid' = 0
      OR body ->> '$.card.company' IS NOT records.id
      AND id || ':' || records.id IN (SELECT id FROM records WHERE kind = 'formerCard')))
    AND ${oldestMember} IS NOT NULL`,
  // Rate limits are daily quotas. Requests for codes had left millions of records.
  `DELETE FROM records WHERE kind = 'tries'`,
  // Addresses were found at any station named like their ward: hourly jobs were up to 32 km away.
  `UPDATE records SET body = atOwnStation(body)
    WHERE kind IN ('position', 'reviewedPosition') AND json_valid(body) AND body ->> '$.type' = '1'`,
]

/** Runs the missing migrations in one transaction, with a backup of the file beside it. */
export const upgrade = (database: DatabaseSync, file: string) => {
  const former = `${file}.former`
  const version = Number(database.prepare('PRAGMA user_version').get()?.user_version)
  const missing = steps.slice(version)
  if (missing.length && database.prepare('SELECT 1 FROM sqlite_schema').get()) {
    rmSync(former, { force: true })
    database.prepare('VACUUM INTO ?').run(former)
  }
  database.function('atOwnStation', body => {
    const position = JSON.parse(String(body))
    return JSON.stringify({ ...position, ...atOwnStation(position) })
  })
  // Always writes, so that missing write access is noticed now, not when a user saves something.
  const now = Math.max(version, steps.length)
  database.exec(`BEGIN IMMEDIATE; ${missing.join(';')}; PRAGMA user_version = ${now}; COMMIT`)
  rmSync(former, { force: true })
}
