/** Escapes any value for HTML. */
export const escaped = (text: unknown) => String(text ?? '').replace(/[&<>"']/g, sign => `&#${sign.charCodeAt(0)};`)

const style = `:root{color-scheme:light}body{font:16px/1.75 SourceHanSansCN-Regular,system-ui,sans-serif;color:#333;
margin:0 auto;padding:20px 20px 48px;max-width:40em;overflow-wrap:anywhere}h1{font-size:22px;line-height:1.4}h2{font-size:17px;margin:2em 0 .5em}
small{color:#767676}a{color:#0a7d74}pre{background:#f5f6f7;padding:12px;border-radius:8px;white-space:pre-wrap;font-size:13px}
article{border-top:1px solid #eee;padding:12px 0}article p{margin:0}dt{color:#767676;font-size:14px}dd{margin:0 0 12px}
label{display:block;margin:1.2em 0 .4em}input{font:inherit;width:100%;box-sizing:border-box;padding:10px;border:1px solid #ccc;border-radius:8px}
button,.button{font:inherit;display:block;width:100%;box-sizing:border-box;text-align:center;text-decoration:none;margin-top:1.5em;padding:12px;border:0;border-radius:8px;background:#38c1b9;color:#fff}`

/** An HTML page for phones. */
export const page = (title: string, content: string, language: string, head = '') =>
  `<!doctype html><html lang="${language}"><head><meta charset="utf-8"><meta name="viewport" content="width=device-width, initial-scale=1">
<title>${escaped(title)}</title><link rel="stylesheet" href="/fonts/fonts.css"><style>${style}</style>${head}</head><body><h1>${escaped(title)}</h1>${content}</body></html>`
